import { createFeature, createReducer, on } from '@ngrx/store';
import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import type { VaccinationConsultationState } from './vaccination-consultation';
import { VaccinationConsultationActions } from './vaccination-consultation.actions';

export const initialState: VaccinationConsultationState = {
  intent: null,
  appointmentHolder: { someoneElse: false, firstName: '', lastName: '', dateOfBirth: '', gender: null },
  concern: '',
  trip: { countries: [], tripStart: '', days: null, tripTypes: [] },
  lifeSituation: {
    pregnant: null,
    planningPregnancy: null,
    breastfeeding: null,
    riskGroup: null,
    chronicDiseases: '',
    profession: null,
    information: '',
  },
  tolerance: { doYouHaveAllergies: null, medicationOrVaccines: '', didYouHaveSideEffects: null },
  migration: {
    livedAbroad: null,
    vaccinationCheck: null,
    countriesOfResidence: [],
    inSwitzerlandSince: null,
    vaccinatedAbroad: null,
  },
  documents: [],
};

/** What was answered for one person is wrong for another. */
const isSamePerson = (one: AppointmentHolderValue, other: AppointmentHolderValue): boolean =>
  one.someoneElse === other.someoneElse &&
  one.firstName === other.firstName &&
  one.lastName === other.lastName &&
  one.dateOfBirth === other.dateOfBirth &&
  one.gender === other.gender;

export const vaccinationConsultationFeature = createFeature({
  name: 'vaccinationConsultation',
  reducer: createReducer(
    initialState,
    on(
      VaccinationConsultationActions.resetState,
      TelemedicineActions.bookingAborted,
      (): VaccinationConsultationState => initialState,
    ),
    on(
      VaccinationConsultationActions.setIntent,
      (state, { appointmentHolder, intent }): VaccinationConsultationState => ({
        ...(isSamePerson(state.appointmentHolder, appointmentHolder) ? state : initialState),
        appointmentHolder,
        intent,
      }),
    ),
    on(VaccinationConsultationActions.setConcern, (state, { concern }): VaccinationConsultationState => ({
      ...state,
      concern,
    })),
    on(VaccinationConsultationActions.setTrip, (state, { trip }): VaccinationConsultationState => ({
      ...state,
      trip,
    })),
    on(
      VaccinationConsultationActions.setLifeSituation,
      (state, { lifeSituation }): VaccinationConsultationState => ({ ...state, lifeSituation }),
    ),
    on(VaccinationConsultationActions.setTolerance, (state, { tolerance }): VaccinationConsultationState => ({
      ...state,
      tolerance,
    })),
    on(VaccinationConsultationActions.setMigration, (state, { migration }): VaccinationConsultationState => ({
      ...state,
      migration,
    })),
    on(VaccinationConsultationActions.setDocuments, (state, { documents }): VaccinationConsultationState => ({
      ...state,
      documents,
    })),
  ),
});

export const {
  selectVaccinationConsultationState,
  selectIntent,
  selectAppointmentHolder,
  selectConcern,
  selectTrip,
  selectLifeSituation,
  selectTolerance,
  selectMigration,
  selectDocuments,
} = vaccinationConsultationFeature;
