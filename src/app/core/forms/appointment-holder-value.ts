export type Gender = 'f' | 'm';

/** For whom an appointment is. The other fields only count while it is for somebody else. */
export interface AppointmentHolderValue {
  /** null: nobody has said it yet. */
  someoneElse: boolean | null;
  firstName: string;
  lastName: string;
  /** As `vylo-date` reports it. */
  dateOfBirth: string;
  gender: Gender | '' | null;
}
