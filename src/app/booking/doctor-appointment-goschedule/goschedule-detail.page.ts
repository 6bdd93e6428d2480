import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { personOf } from '@vylo/profile/public/person';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { BookedAppointmentComponent } from '../widgets/booked-appointment.component';
import { injectPageAppointment } from '../public/page-appointment';
import {
  mapGoscheduleAppointmentToCommonAppointment,
  mapGoscheduleAppointmentToUserProfile,
} from '../public/appointment-mappers';
import { type GoscheduleAppointment, canCancelGoscheduleAppointment } from '../public/goschedule-appointment';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';
import { selectAppointment } from '../public/goschedule-appointment.store';
import { AppointmentCardLargeComponent } from '../widgets/appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from '../widgets/appointment-user-profile-card.component';

/** An appointment that was booked with goSchedule, and the way out of it. */
@Component({
  selector: 'vylo-doctor-appointment-goschedule-detail',
  imports: [
    AppointmentCardLargeComponent,
    AppointmentUserProfileCardComponent,
    BookedAppointmentComponent,
    ButtonComponent,
    CardComponent,
    NoticeComponent,
    PageFrameComponent,
    ProvidedByComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './goschedule-detail.page.html',
})
export class GoscheduleDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly personOf = personOf;
  protected readonly toCard = mapGoscheduleAppointmentToCommonAppointment;
  protected readonly toPatient = mapGoscheduleAppointmentToUserProfile;

  protected readonly page = injectPageAppointment(
    selectAppointment,
    GoscheduleAppointmentActions.appointmentDetailPageEntered,
    GoscheduleAppointmentActions.appointmentDetailPageResumed,
    GoscheduleAppointmentActions.loadAppointmentDetailRetryClicked,
  );
  protected readonly request = this.page.request;
  protected readonly appointment = this.page.appointment;
  protected readonly canCancel = computed(() => {
    const appointment = this.appointment();
    return appointment !== undefined && canCancelGoscheduleAppointment(appointment, new Date());
  });
  protected readonly notice = computed(() => {
    const { common, doctor } = this.texts();
    const { cancellationNotice } = doctor.appointment.goschedule.detail;
    return showTimeZoneWarning()
      ? `${common.appointments.appointmentsInSwissTime}<br><br>${cancellationNotice}`
      : cancellationNotice;
  });

  readonly ionViewWillEnter = this.page.load;

  protected cancel(appointment: GoscheduleAppointment): void {
    this.store.dispatch(GoscheduleAppointmentActions.cancelDoctorAppointmentClicked({ appointment }));
  }
}
