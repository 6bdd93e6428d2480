import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { DoctorDetailCardComponent } from '@vylo/doctors/widgets/doctor-detail-card.component';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { BookingInfoComponent } from '../booking-info.component';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';

/** With whom the appointment will be, and what to know before. */
@Component({
  selector: 'vylo-doctor-appoinment-goschedule-info',
  imports: [
    BookingInfoComponent,
    ButtonComponent,
    DoctorDetailCardComponent,
    NoticeComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './goschedule-info.page.html',
})
export class GoscheduleInfoPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly page = injectPageDoctor();
  private readonly language = this.store.selectSignal(selectLanguage);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly doctor = this.page.doctor;
  /** What the practice wants to say in advance. */
  protected readonly hint = computed(() => {
    const { goScheduleDoctor } = this.doctor()?.extensions?.appointmentBooking ?? {};
    return escapeHtml(goScheduleDoctor?.descriptions?.[this.language() ?? ''] ?? '');
  });

  ionViewWillEnter(): void {
    const { doctorId } = this.page;
    this.store.dispatch(DoctorPageActions.appointmentGoscheduleInfoPageEntered({ doctorId }));
  }

  protected readonly start = (): void => {
    const { doctorId } = this.page;
    this.store.dispatch(GoscheduleAppointmentActions.goToBookingClicked({ doctorId }));
  };
}
