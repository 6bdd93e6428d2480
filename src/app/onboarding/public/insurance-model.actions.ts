import { createActionGroup, props } from '@ngrx/store';
import type { BasicInsurance } from './user-profile';

interface SavedInsurance {
  basicInsurance: BasicInsurance;
}
interface SavedInsuranceAndBirthdate extends SavedInsurance {
  birthdate?: string | null;
}
type Replaced = SavedInsuranceAndBirthdate & { previousBasicInsurance: BasicInsurance | null | undefined };

/** Loading the details of the user's insurance from the card registry. */
export const InsuranceModelActions = createActionGroup({
  source: 'Insurance Model API',
  events: {
    'Insurance Details Entered Succeeded': props<Replaced>(),
    'Insurance And Card Number Confirmation Succeeded': props<SavedInsuranceAndBirthdate>(),
    'Insurance And Card Number Change Succeeded': props<Replaced>(),
    'Save Insurance Details And Birthdate After Vavur Error Succeeded': props<SavedInsuranceAndBirthdate>(),
    'Save Insurance Model Succeeded': props<SavedInsurance & { dataSharingConsentChanged: boolean }>(),
    'Data Sharing Consent Update Succeeded': props<SavedInsurance & { dataSharingConsentChanged: boolean }>(),
  },
});
