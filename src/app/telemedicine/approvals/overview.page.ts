import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { whenReturned } from '@vylo/core/device/resumed';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { SwiperComponent } from '@vylo/ui/carousel/swiper.component';
import { SwiperSlideDirective } from '@vylo/ui/directives/swiper-slide.directive';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { AppointmentApproval } from '../public/appointment-approval';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';
import { selectAppointmentApprovals } from '../public/appointment-approval.store';
import { isApprovalActive } from '../public/approval-period';
import { AppointmentApprovalCardComponent } from './appointment-approval-card.component';
import { describeApproval } from './approval-description';

/** What Kuravo has approved, and what can be reported. An emergency has to be reported even when the list fails. */
@Component({
  selector: 'vylo-appointment-approval-overview',
  imports: [
    AppointmentApprovalCardComponent,
    CardComponent,
    ListItemComponent,
    LoadingContainerComponent,
    NoContentComponent,
    PageFrameComponent,
    RouterLink,
    ServiceDirective,
    SwiperComponent,
    SwiperSlideDirective,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './overview.page.html',
  styles: `
    /* Over the whole width of the page, as on home. */
    vylo-swiper {
      container-type: inline-size;
      margin-inline: calc(-1 * var(--vylo-page-padding));
    }

    vylo-appointment-approval-card {
      display: block;
      height: 100%;
      width: calc(100cqw - 2 * var(--vylo-page-padding));
    }
  `,
})
export class AppointmentApprovalOverviewPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly now = signal(new Date());

  protected readonly texts = injectTexts();
  protected readonly overview = computed(() => this.texts().appointmentApproval.overview);
  protected readonly format = DateFormat.DISPLAY;
  protected readonly request = this.store.selectSignal(selectAppointmentApprovals);
  protected readonly active = computed(() =>
    this.request().data.filter((approval) => isApprovalActive(approval, this.now())),
  );
  protected readonly expired = computed(() =>
    this.request().data.filter((approval) => !isApprovalActive(approval, this.now())),
  );

  constructor() {
    // Not on each visit: the page that reports an old list leads back here.
    this.load();
    whenReturned(() => {
      this.now.set(new Date());
      this.store.dispatch(AppointmentApprovalActions.appointmentApprovalDetailPageResumed());
    });
  }

  ionViewWillEnter(): void {
    this.now.set(new Date());
  }

  protected load(): void {
    this.store.dispatch(AppointmentApprovalActions.appointmentApprovalDetailPageEntered());
  }

  protected describe(approval: AppointmentApproval) {
    return describeApproval(approval, this.texts());
  }
}
