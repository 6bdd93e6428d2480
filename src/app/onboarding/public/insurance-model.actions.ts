import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { VavurErrorCode, VavurLoadResult } from '@vylo/profile/public/vavur';

/** As the user entered them. */
type InsuranceDetails = Pick<BasicInsurance, 'insurerId' | 'cardId'>;
interface SavedInsurance {
  basicInsurance: BasicInsurance;
}
interface SavedInsuranceAndBirthdate extends SavedInsurance {
  birthdate?: string | null;
}
type Replaced = SavedInsuranceAndBirthdate & { previousBasicInsurance: BasicInsurance | null | undefined };
interface Loaded {
  result: VavurLoadResult;
}
interface Retry {
  /** What the last attempt failed with. */
  previousError: VavurErrorCode | null;
}

/** Loading the details of the user's insurance from the card registry. */
export const InsuranceModelActions = {
  ...createActionGroup({
    source: 'Insurance Model',
    events: {
      'Start Insurance Load Clicked': emptyProps(),
      'Insurance Load Process Started': emptyProps(),
      'Insurance Load Process Finished': emptyProps(),
      'Insurance Load Process Canceled': emptyProps(),
      'Finish Insurance Load Action': emptyProps(),
      /** A search has ended without a match, and the profile holds the right details again. */
      'Insurance Search Settled': emptyProps(),

      // Entering the details
      'Insurance Details Entered': props<{ basicInsurance: InsuranceDetails; birthdate?: string | null }>(),
      'Insurance Details Skipped': props<{ insurerId: string | null | undefined }>(),
      'Insurance Card Number Confirmed After New Year': props<{
        basicInsurance: InsuranceDetails;
        birthdate?: string | null;
        hasChanged: boolean;
      }>(),
      'Insurance Details Entered After New Year Confirmation': emptyProps(),

      // Loading, and trying again
      'Load Insurance Model Clicked': emptyProps(),
      'Reload Insurance Model Clicked': props<Retry>(),
      'Load Insurance Model After Profile Update': emptyProps(),
      'Load Edited Insurance Model Clicked': props<
        Retry & { newInsurance: InsuranceDetails; birthdate?: string | null }
      >(),
      'Load New Insurance Model Clicked': props<{ newInsurance: BasicInsurance }>(),
      'Go To Reload': emptyProps(),
      'Go To Failed': emptyProps(),

      // Keeping what was loaded
      'Save Insurance Model Clicked': props<SavedInsurance>(),
      'Gatekeeper After Vavur Saved': props<{ doctorId: string }>(),
      'Show Data Sharing Consent': emptyProps(),
      'Data Sharing Consent Given': emptyProps(),
      'Data Sharing Consent Declined': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Insurance Model API',
    events: {
      'Insurance Details Entered Succeeded': props<Replaced>(),
      'Insurance Details Entered Failed': emptyProps(),
      'Insurance And Card Number Confirmation Succeeded': props<SavedInsuranceAndBirthdate>(),
      'Insurance And Card Number Change Succeeded': props<Replaced>(),
      'Save Insurance Details And Birthdate After Vavur Error Succeeded': props<SavedInsuranceAndBirthdate>(),
      'Save Insurance Details And Birthdate After Vavur Error Failed': emptyProps(),
      'Load Insurance Model Succeeded': props<Loaded>(),
      'Load Insurance Model Failed': props<Loaded>(),
      'Load Insurance Model Had An Error': emptyProps(),
      'Save Insurance Model Succeeded': props<SavedInsurance & { dataSharingConsentChanged: boolean }>(),
      'Save Insurance Model Failed': emptyProps(),
      'Data Sharing Consent Update Succeeded': props<
        SavedInsurance & { dataSharingConsentChanged: boolean }
      >(),
      'Data Sharing Consent Update Failed': emptyProps(),
    },
  }),
};
