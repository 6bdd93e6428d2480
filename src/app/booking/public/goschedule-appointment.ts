/** An appointment with a doctor whose practice takes part in goSchedule. */
export interface GoscheduleAppointment {
  id: string;
  doctorId: string;
  treatmentId: string;
  treatmentName: string;
  /** ISO 8601 */
  startDateTime: string;
  doctorAddress: { name: string; street: string; zipCode: string; city: string };
  /** Why the person wants to see the doctor. */
  description: string;
  firstName: string;
  lastName: string;
  birthdate: string;
  email: string;
  mobile: string;
}
