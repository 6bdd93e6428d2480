import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { AppointmentInShortComponent } from '@vylo/booking/widgets/appointment-in-short.component';
import { readInZone } from '@vylo/core/dates/read-date';
import { PLATFORM } from '@vylo/core/device/platform';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { PharmacyAppointment } from '../public/pharmacy-appointment';
import { PharmacyAppointmentActions } from '../public/pharmacy-appointment.actions';
import { selectAppointmentRequestState, selectDetailAppointment } from '../public/pharmacy-appointment.store';
import { getServiceLabel } from '../public/pharmacy-search-form';

/** An appointment was booked, changed or cancelled. */
@Component({
  selector: 'vylo-pharmacy-appointment-book-success',
  imports: [
    AppointmentInShortComponent,
    BlockBackDirective,
    ButtonComponent,
    LoadingPaneComponent,
    PageFrameComponent,
    PageResultContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame [title]="serviceTitle()" vyloBlockBack>
      <vylo-loading-pane skeleton="card" [requestState]="request()" (retry)="load()">
        @if (mode !== 'book' || appointment()) {
          <vylo-page-result-content
            bigTitle
            icon="vylo-admin-confirmation"
            [title]="result().title"
            [text]="result().lead"
            [pushRequestText]="
              mode === 'delete' ? undefined : texts().common.messages.activatePushForAppointments
            "
          >
            @if (appointment(); as appointment) {
              <vylo-appointment-in-short
                answer
                [start]="appointment.startDateTime"
                [address]="appointment.address"
              />
            }
          </vylo-page-result-content>
        } @else {
          <p role="status">{{ texts().genericAppointment.detail.gone }}</p>
        }
      </vylo-loading-pane>
      <vylo-button
        buttonRouterLink="/page/dossier"
        routerDirection="root"
        [buttonText]="texts().common.actions.toOverview"
      />
      @if (offersCalendar && appointment(); as appointment) {
        <vylo-button
          type="secondary"
          [buttonText]="texts().telemedicine.book.addCalendar.addCalendar"
          (buttonClick)="addToCalendar(appointment)"
        />
      }
    </vylo-page-frame>
  `,
})
export class PharmacyAppointmentBookSuccessPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly address = inject(ActivatedRoute).snapshot;
  private readonly appointmentId = this.address.paramMap.get('appointmentId') ?? '';

  protected readonly texts = injectTexts();
  protected readonly mode = modeOf(this.address.queryParamMap.get('mode'));
  protected readonly offersCalendar = this.mode === 'book' && inject(PLATFORM) === 'android';

  private readonly state = this.store.selectSignal(selectAppointmentRequestState);
  private readonly known = this.store.selectSignal(selectDetailAppointment);
  protected readonly appointment = computed(() => {
    const appointment = this.known();
    return appointment?.id === this.appointmentId ? appointment : undefined;
  });
  /** Who comes by a link may never have booked. */
  protected readonly request = computed(() => {
    const { data, error, success } = this.state();
    const isKnown = this.mode !== 'book' || this.appointment() !== undefined || (success && !data);
    return { data: isKnown, error };
  });
  protected readonly serviceTitle = computed(() => {
    const service = this.appointment()?.service;
    return service && getServiceLabel(service, this.texts());
  });
  protected readonly result = computed(() => {
    const { common, doctor, pharmacy } = this.texts();
    return {
      book: pharmacy.book.book,
      edit: { title: pharmacy.book.edit.title, lead: common.appointments.changeInCalendar },
      delete: {
        title: common.appointments.delete.title,
        lead: doctor.appointment.modal.delete.succeeded.CANCEL,
      },
    }[this.mode];
  });

  /** One that was just booked is not known yet. */
  ionViewWillEnter(): void {
    if (this.mode === 'book') this.load();
  }

  protected load(): void {
    const { appointmentId } = this;
    this.store.dispatch(PharmacyAppointmentActions.detailPageLoaded({ appointmentId }));
  }

  protected addToCalendar({ startDateTime, endDateTime }: PharmacyAppointment): void {
    this.store.dispatch(
      PharmacyAppointmentActions.createCalendarEvent({
        title: fillPlaceholders(this.texts().pharmacy.book.book.calendarEventTitle, {
          service: this.serviceTitle(),
        }),
        startDate: readInZone(startDateTime),
        endDate: readInZone(endDateTime),
        filePrefix: 'pharmacy-appointment',
      }),
    );
  }
}

const modeOf = (mode: string | null) => (mode === 'edit' || mode === 'delete' ? mode : 'book');
