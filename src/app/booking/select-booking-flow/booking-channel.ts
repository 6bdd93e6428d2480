import type { Action } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import {
  getGenericBookingTypes,
  isDoctorGoscheduleBookable,
  isDoctorMedicosearchBookable,
} from '@vylo/doctors/public/provider-rules';
import { SelectBookingFlowActions } from '../public/select-booking-flow.actions';

/**
 * How a doctor is booked, as the action that begins it; nothing when there is no way.
 * `goScheduleAppointmentOnGab`: the backend leads through bookings with goSchedule, too.
 */
export function onHandleDoctorAppointment(
  doctor: HealthProvider | null,
  goScheduleAppointmentOnGab: boolean | undefined,
): Action | undefined {
  if (!doctor) return undefined;
  if (isDoctorMedicosearchBookable(doctor)) return SelectBookingFlowActions.medicoSearchBookingClicked();
  if (isDoctorGoscheduleBookable(doctor)) {
    return goScheduleAppointmentOnGab
      ? SelectBookingFlowActions.genericBookingClicked({ flowType: 'GOSCHEDULE_DOCTOR' })
      : go({ path: ['/doctor/appointment-goschedule/info', doctor.id] });
  }
  return getGenericBookingTypes(doctor).length > 0
    ? SelectBookingFlowActions.genericBookingClicked({ flowType: 'ONEDOC_DOCTOR' })
    : undefined;
}
