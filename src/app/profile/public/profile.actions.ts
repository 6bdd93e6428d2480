import {
  type Action,
  type ActionCreator,
  createAction,
  createActionGroup,
  emptyProps,
  props,
} from '@ngrx/store';
import type { GeneralContent } from '@vylo/core/content/content.types';
import type { Failure } from '@vylo/core/request/failure';
import type { Language } from '@vylo/core/texts/language';
import type { BasicInsurance, Personalisation, UserProfile } from './user-profile';

interface WholeProfile {
  userProfile: UserProfile;
}
/** Only the fields that change. */
export interface ProfileChanges {
  userProfile: Partial<UserProfile>;
}
export interface InsuranceChanges {
  basicInsurance: Partial<BasicInsurance>;
}
interface SavedInsurance {
  basicInsurance: BasicInsurance;
  previousBasicInsurance: BasicInsurance | null | undefined;
}

/** In place of `props`, in any area: what such an action carries is kept in the profile. */
export const keptInProfile =
  <P extends ProfileChanges>() =>
  (payload: P) => ({ ...payload, isKeptInProfile: true as const });

export const ProfileActions = createActionGroup({
  source: 'Profile',
  events: {
    // Where the profile comes from
    'Profile From Cache Loaded': props<WholeProfile>(),
    'Load User Profile Clicked': emptyProps(),
    'Load User Profile Succeeded': props<WholeProfile>(),
    'Load User Profile Failed': emptyProps(),
    'Load User Profile After Authentication Succeeded': props<WholeProfile>(),
    'Load User Profile After Authentication Failed': emptyProps(),

    // Changes to it
    'User Profile Updated': keptInProfile<ProfileChanges>(),
    'Personal Information Updated': keptInProfile<ProfileChanges>(),
    'Language Updated': props<{ lang: Language }>(),
    'Update Local Guest User Profile': props<ProfileChanges>(),
    'Update Registered User Profile Succeeded': props<WholeProfile & { originAction: Action }>(),
    'Update User Profile Failed': emptyProps(),
    'Update Profile Terms Version Succeeded': props<
      WholeProfile & { termsDate: string; dataSharingConsent?: boolean | null }
    >(),
    'Insurance Change Detected': emptyProps(),
    'Language Change Detected': emptyProps(),

    // Insurance
    'Save Insurance And Card Number Clicked': props<InsuranceChanges>(),
    'Save Insurance And Card Number Succeeded': props<SavedInsurance>(),
    'Save Insurance And Card Number Failed': emptyProps(),
    'Save Insurance Details And Birthdate Clicked': props<InsuranceChanges & { birthdate?: string | null }>(),
    'Save Insurance Details And Birthdate Succeeded': props<SavedInsurance & { birthdate?: string | null }>(),
    'Save Insurance Details And Birthdate Failed': emptyProps(),
    'Delete Insurance Model Clicked': emptyProps(),
    'Insurance Model Deleted': emptyProps(),
    'Delete Insurance Model Succeeded': props<{ basicInsurance: BasicInsurance }>(),
    'Delete Insurance Model Failed': emptyProps(),

    // Consents and preferences
    'Data Sharing Consent Toggled': props<{ dataSharingConsent: boolean }>(),
    'Data Sharing Consent Update Succeeded': props<{
      basicInsurance: BasicInsurance;
      dataSharingConsentChanged: boolean;
    }>(),
    'Data Sharing Consent Update Failed': emptyProps(),
    'Update Data Management': props<{ kuravo: boolean }>(),
    'Data Management Updated': props<{ kuravo: boolean }>(),
    'Deactivate Data Exchange Clicked': emptyProps(),
    'Update Personalisation': props<{ personalisation: Personalisation; showToast: boolean }>(),
    'Personalisation Updated Succeeded': props<{ personalisation: Personalisation; showToast: boolean }>(),
    'Update Personalisation Failed': emptyProps(),
    'Hide Generics Info Updated': props<{ hideGenericsInfo: boolean }>(),

    // E-mails and notifications
    'Email Subscription Toggled': props<{ on: boolean }>(),
    'Enable Email Subscription Succeeded': props<{ channelId: string }>(),
    'Disable Email Subscription Succeeded': emptyProps(),
    'Email Subscription Failed': props<{ previousState: boolean }>(),
    'Email Channel Loaded': props<{ channelId: string }>(),
    'Load Email Channel Id Failed': emptyProps(),
    'Open Email Preference Center': props<{ channelId: string }>(),
    'Email Preference Center Closed': emptyProps(),
    'Open Push Preference Center': emptyProps(),
    'Open Push Preference Center Failed': emptyProps(),

    // Account
    'Open Update Email Modal': emptyProps(),
    /** The password proves who changes an address that counts already. */
    'Update Email': props<{ email: string; password?: string }>(),
    'Update Email Succeeded': props<{ email: string }>(),
    'Update Email Failed': props<{ error: string }>(),
    'Request Change Password': emptyProps(),
    'Change Password Auth0': emptyProps(),
    'Change Password Success': emptyProps(),
    'Change Password Failed': props<{ error: string }>(),
    'Close Modal Change Password': emptyProps(),
    'Create Account Clicked': emptyProps(),
    'Complete Profile Clicked': emptyProps(),
    'Change Language Clicked': emptyProps(),
    'Delete Account Clicked': emptyProps(),
    'Delete User': emptyProps(),
    'Reset App Clicked': emptyProps(),
    'Delete Anonymous User': emptyProps(),
    'Delete User Success': emptyProps(),
    'Delete User Failed': props<{ reason: Failure }>(),
    /** No answer came, and then the session was refused. */
    'Delete User Presumed': emptyProps(),

    // Help and legal notice
    'Open Support Page': props<{ url: string }>(),
    'Open Feedback': emptyProps(),
    'Open Modal Impressum': emptyProps(),
    'Close Modal Impressum': emptyProps(),
    'Load Impressum': emptyProps(),
    'Load Impressum Success': props<{ impressum: GeneralContent }>(),
    'Load Impressum Failed': emptyProps(),

    // Pages
    'Profile Settings Page Entered': emptyProps(),
    'Profile Data Page Entered': emptyProps(),
    /** On the profile's page, of the insurance details that could be loaded. */
    'Insurance Reminder Followed': emptyProps(),
    'Profile Data Personal Page Entered': emptyProps(),
    /** On any page that asks them. */
    'Health Questions Shown': emptyProps(),
  },
});

interface Answer<P extends object> {
  props: P;
  /** What is dispatched once the profile is saved, in place of the usual success. */
  updateSuccessAction: ActionCreator<string, (payload: P & WholeProfile) => Action>;
}
export type UpdateProfileAction<P extends object = object> = Action & ProfileChanges & Answer<P>;

/** An action that is kept in the profile, too, and has a success of its own. */
export const createUpdateProfileAction = <T extends string, P extends object>(
  type: T,
  {
    mapToProfile,
    updateSuccessAction,
  }: Pick<Answer<P>, 'updateSuccessAction'> & { mapToProfile: (payload: P) => Partial<UserProfile> },
) =>
  createAction(type, (props: P) =>
    keptInProfile<ProfileChanges & Answer<P>>()({
      userProfile: mapToProfile(props),
      props,
      updateSuccessAction,
    }),
  );
