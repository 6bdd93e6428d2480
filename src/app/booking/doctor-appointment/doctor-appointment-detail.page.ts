import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { addHours } from 'date-fns/addHours';
import { BookedAppointmentComponent } from '../widgets/booked-appointment.component';
import { injectPageAppointment } from '../public/page-appointment';
import { mapDoctorToCommonAppointment } from '../public/appointment-mappers';
import { MedicosearchAppointmentActions } from '../public/medicosearch-appointment.actions';
import { selectDoctorAppointmentRequestState } from '../public/medicosearch-appointment.store';
import type { MedicosearchBooking } from '../public/medicosearch-booking';
import { AppointmentCardLargeComponent } from '../widgets/appointment-card-large.component';

/** How long before its start a practice still lets an appointment go. */
const HOURS_TO_CANCEL = 48;

/** An appointment from the partner's widget: what the doctor says to it, and the way out. */
@Component({
  selector: 'vylo-doctor-appointment-detail',
  imports: [
    AppointmentCardLargeComponent,
    BookedAppointmentComponent,
    ButtonComponent,
    NoticeComponent,
    PageFrameComponent,
    ProvidedByComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-appointment-detail.page.html',
})
export class DoctorAppointmentDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly toCard = mapDoctorToCommonAppointment;

  protected readonly page = injectPageAppointment(
    selectDoctorAppointmentRequestState,
    MedicosearchAppointmentActions.appointmentDetailPageEntered,
    MedicosearchAppointmentActions.appointmentDetailPageResumed,
    MedicosearchAppointmentActions.loadDoctorAppointmentRetried,
  );
  protected readonly request = this.page.request;
  protected readonly appointment = this.page.appointment;
  protected readonly info = computed(() => {
    const { common, doctor } = this.texts();
    const status = this.appointment()?.bookingStatus;
    const isOpen = status === 'ACCEPTED' || status === 'PENDING';
    return [
      status === 'PENDING' && doctor.appointment.detail.notConfirmed,
      showTimeZoneWarning() && common.appointments.appointmentsInSwissTime,
      isOpen && doctor.appointment.detail.cancellationHint,
    ]
      .filter(Boolean)
      .join('<br><br>');
  });

  readonly ionViewWillEnter = this.page.load;

  protected rejection({ doctorAddress }: Partial<MedicosearchBooking>): string {
    const { appointment, practice } = this.texts().doctor;
    const doctor = escapeHtml(doctorAddress?.name ?? practice);
    return fillPlaceholders(appointment.detail.rejectionHint, { doctor });
  }

  protected appointmentAhead(): MedicosearchBooking | undefined {
    const appointment = this.appointment();
    return appointment && new Date(appointment.startTime) > new Date() ? appointment : undefined;
  }

  /** What is not confirmed yet can't be taken back yet. */
  protected canCancel({ bookingStatus, startTime }: MedicosearchBooking): boolean {
    return bookingStatus === 'ACCEPTED' && new Date(startTime) >= addHours(new Date(), HOURS_TO_CANCEL);
  }

  protected cancel(appointment: MedicosearchBooking): void {
    this.store.dispatch(MedicosearchAppointmentActions.cancelDoctorAppointmentClicked({ appointment }));
  }

  protected remove(appointment: MedicosearchBooking): void {
    this.store.dispatch(MedicosearchAppointmentActions.removeRejectedAppointmentClicked({ appointment }));
  }
}
