import type { Type } from '@angular/core';
import type { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';

export interface VyloPlusStep {
  /** A page of its own, with `ion-content` and `ion-footer`, that ends by `finishAction` of VyloPlusService. */
  load: () => Promise<Type<unknown>>;
  isOptional?: true;
}

const loadInsuranceLoadFlow = () =>
  import('../insurance-load/insurance-load-flow.component').then((m) => m.InsuranceLoadFlowComponent);

/** What the upgrade modal shows for each step. */
export const vyloPlusStepTable: Partial<Record<VyloPlusActionType, VyloPlusStep>> = {
  START_SCREEN: {
    load: () =>
      import('../steps/reco-flow-start-screen.component').then((m) => m.RecoFlowStartScreenComponent),
  },
  INSURER_SELECT: {
    load: () => import('../insurer-select/insurance-select-flow.page').then((m) => m.InsuranceSelectFlowPage),
  },
  NEW_YEAR_CONFIRM_INSURER: {
    load: () =>
      import('../steps/new-year-confirm-insurer.component').then((m) => m.NewYearConfirmInsurerComponent),
  },
  REGISTER: { load: () => import('../steps/register.component').then((m) => m.RegisterComponent) },
  LEGACY_GUEST_REGISTRATION: {
    load: () => import('../steps/guest-register.component').then((m) => m.GuestRegisterComponent),
  },
  PERSONAL_DETAILS: {
    load: () =>
      import('../steps/personal-details/personal-details.component').then((m) => m.PersonalDetailsComponent),
  },
  KYC: { load: () => import('../steps/kyc/kyc.component').then((m) => m.KycComponent) },
  ALLOW_NOTIFICATIONS: {
    load: () =>
      import('../steps/allow-notifications/allow-notifications.component').then(
        (m) => m.AllowNotificationsComponent,
      ),
  },
  CONFIRM_EMAIL: {
    load: () => import('../steps/email/confirm-email.component').then((m) => m.ConfirmEmailComponent),
  },
  CHANGE_EMAIL: {
    load: () =>
      import('../steps/email/change-email-modal.component').then((m) => m.ChangeEmailModalComponent),
  },
  LOAD_INSURANCE_DETAIL: { load: loadInsuranceLoadFlow },
  OPTIONAL_LOAD_INSURANCE_DETAIL: { load: loadInsuranceLoadFlow, isOptional: true },
};
