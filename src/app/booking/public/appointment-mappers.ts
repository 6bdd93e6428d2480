import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { AppointmentAddress, CommonAppointment } from './common-appointment';
import type { FlowSummary } from './flow';
import type { GenericAppointment } from './generic-appointment';
import type { GoscheduleAppointment, GoscheduleTreatment } from './goschedule-appointment';
import type { MedicosearchBooking } from './medicosearch-booking';

/** For whom an appointment is. */
export type Patient = Partial<
  Pick<UserProfile, 'firstName' | 'lastName' | 'birthdate' | 'gender' | 'email' | 'phoneNumber'>
>;

/** What every appointment lacks until it says otherwise. Empty texts count as absent, too. */
const toAppointment = (
  {
    type,
    startDatetime,
    ...known
  }: Pick<CommonAppointment, 'type' | 'startDatetime'> & Partial<CommonAppointment>,
  /** Records may come without. */
  address: AppointmentAddress | undefined,
): CommonAppointment => ({
  id: null,
  type,
  startDatetime,
  endDatetime: null,
  phone: null,
  payload: null,
  ...known,
  address: {
    name: address?.name || null,
    street: address?.street || null,
    zipCode: address?.zipCode || null,
    city: address?.city || null,
  },
});

export const mapDoctorToCommonAppointment = (booking: MedicosearchBooking): CommonAppointment =>
  toAppointment(
    {
      type: 'DOCTOR',
      startDatetime: booking.startTime,
      phone: booking.doctorPhone || null,
      payload: {
        treatment: booking.treatment || null,
        bookingStatus: booking.bookingStatus,
        bookingId: booking.bookingId,
        doctorId: booking.doctorId,
      },
    },
    booking.doctorAddress,
  );

/** What is about to be booked. */
export const mapDoctorGoscheduleToCommonAppointment = (
  { practitioner, organization: { address } }: HealthProvider,
  treatment: GoscheduleTreatment | undefined,
  startDatetime: string,
): CommonAppointment =>
  toAppointment(
    { type: 'GO_SCHEDULE', startDatetime, payload: { treatment: treatment?.heading || null } },
    { ...address, name: practitioner?.name, zipCode: address?.postalCode },
  );

export const mapGoscheduleAppointmentToCommonAppointment = (
  appointment: GoscheduleAppointment,
): CommonAppointment =>
  toAppointment(
    {
      type: 'GO_SCHEDULE',
      startDatetime: appointment.startDateTime,
      payload: { treatment: appointment.treatmentName || null, doctorId: appointment.doctorId },
    },
    appointment.doctorAddress,
  );

export const mapGenericAppointmentToCommonAppointment = (
  appointment: GenericAppointment,
): CommonAppointment =>
  toAppointment(
    {
      type: 'GENERIC_APPOINTMENT',
      startDatetime: appointment.start,
      payload: {
        treatment: appointment.serviceType || null,
        doctorId: appointment.doctorId || null,
        pharmacyId: appointment.pharmacyId?.hpdId,
      },
    },
    { ...appointment.address, name: appointment.name },
  );

export const mapFlowSummaryToCommonAppointment = (summary: FlowSummary): CommonAppointment =>
  toAppointment(
    {
      type: 'GENERIC_APPOINTMENT',
      startDatetime: summary.start,
      payload: { treatment: summary.serviceType || null },
    },
    { ...summary.address, name: summary.name },
  );

/** Both keep the birth date as the day that it is: no time zone may move it. */
export const mapGoscheduleAppointmentToUserProfile = ({
  firstName,
  lastName,
  birthdate,
  email,
  mobile,
}: GoscheduleAppointment): Patient => ({ firstName, lastName, birthdate, email, phoneNumber: mobile });

export const mapGenericAppointmentToUserProfile = ({ patient }: Partial<GenericAppointment>): Patient => {
  const { mobile, ...person } = patient ?? {};
  return { ...person, phoneNumber: mobile };
};
