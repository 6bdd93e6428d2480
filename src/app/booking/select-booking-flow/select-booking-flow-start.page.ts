import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { type Params, RouterLink } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { isEqual } from '@vylo/core/store/is-equal';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions, selectBookedAppointmentSpotlightsConfig } from '@vylo/home/public/layout.store';
import { SpotlightSwiperComponent } from '@vylo/home/widgets/spotlights/spotlight-swiper.component';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { FeedbackComponent } from '@vylo/ui/cards/feedback.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

interface BookingServiceOption {
  type: 'VACCINATIONS' | 'HEALTH_CHECKS' | 'TELEMEDICINE_CALLBACK' | 'DOCTOR_APPOINTMENT';
  icon: IconName;
  url: string;
  queryParams?: Params;
  /** Who doesn't have this service doesn't see the option. */
  service?: ServiceName;
}

const OPTIONS: readonly BookingServiceOption[] = [
  { type: 'VACCINATIONS', icon: 'vylo-feature-vaccination-s', url: '/select-booking-flow/vaccination' },
  {
    type: 'HEALTH_CHECKS',
    icon: 'vylo-feature-consultation-s',
    url: '/select-booking-flow/health-check',
    service: 'PharmacyAppointmentBooking',
  },
  {
    type: 'TELEMEDICINE_CALLBACK',
    icon: 'vylo-feature-telemedicine-s',
    url: '/telemedicine/start',
    service: 'TelemedicineAppointment',
  },
  {
    type: 'DOCTOR_APPOINTMENT',
    icon: 'vylo-feature-doctor-search-s',
    url: '/select-booking-flow/find/doctor',
    queryParams: { bookable: true },
    service: 'AppointmentBookingMedicosearch',
  },
];

/** Every way to an appointment, and the appointments that the user has. */
@Component({
  selector: 'vylo-select-booking-flow-start',
  imports: [
    AccordionComponent,
    FeedbackComponent,
    ListItemComponent,
    PageFrameComponent,
    RouterLink,
    SpotlightSwiperComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let start = texts().selectBookingFlow.start;
    <vylo-page-frame largeTitle defaultHref="/page/home" [title]="start.title">
      <vylo-accordion [title]="start.accordionTitle">
        <div [innerHTML]="start.accordionContent"></div>
      </vylo-accordion>
      @if (appointments()?.length) {
        <h2>{{ start.swiperTitle }}</h2>
        <vylo-spotlight-swiper [spotlights]="appointments() ?? []" />
      }
      <h2>{{ start.newAppointment }}</h2>
      @for (option of options(); track option.type) {
        <vylo-list-item
          [icon]="option.icon"
          [label]="start.appointmentTypes[option.type]"
          [routerLink]="option.url"
          [queryParams]="option.queryParams"
        />
      }
      <vylo-feedback ratingOnly [rateTitle]="start.feedback" />
    </vylo-page-frame>
  `,
  styles: `
    vylo-feedback {
      margin-top: var(--vylo-space-xl);
    }
  `,
})
export class SelectBookingFlowStartPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly services = inject(ServiceRepoService);

  protected readonly texts = injectTexts();
  /** Equal ones keep their cards: the layout loads each time the page shows. */
  protected readonly appointments = this.store.selectSignal(selectBookedAppointmentSpotlightsConfig, {
    equal: isEqual,
  });
  protected readonly options = computed(() =>
    OPTIONS.filter(({ service }) => !service || this.services.isActiveSync(service)),
  );

  ionViewWillEnter(): void {
    this.store.dispatch(LayoutActions.selectBookingFlowPageEntered());
  }
}
