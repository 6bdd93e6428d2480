/** An appointment at a pharmacy as the backend keeps it. */
export interface GalenicareAppointment {
  id: string;
  /** Only "OPEN" ones can be cancelled. */
  status: string;
  comment: string | null;
  /** ISO 8601 */
  startDateTime: string;
  endDateTime: string;
  /** A health service, such as "VACCINATION_FLU". */
  service: string;
  locationId: string;
  address: { name: string; street: string; zipCode: string; city: string };
}
