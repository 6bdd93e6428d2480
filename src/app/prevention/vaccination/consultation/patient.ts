import { createSelector } from '@ngrx/store';
import { selectBirthdate, selectGender } from '@vylo/profile/public/profile.selectors';
import { selectAppointmentHolder } from '../../public/vaccination-consultation.store';

/** Whom the questions are about. */
export const selectPatient = createSelector(
  selectAppointmentHolder,
  selectGender,
  selectBirthdate,
  (holder, gender, birthdate) =>
    holder.someoneElse ? { gender: holder.gender, birthdate: holder.dateOfBirth } : { gender, birthdate },
);
