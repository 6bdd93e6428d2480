import type { Action, ActionCreator } from '@ngrx/store';
import { AllowNotificationsActions } from '@vylo/onboarding/public/allow-notifications.actions';
import { EmailConfirmationActions } from '@vylo/onboarding/public/email-confirmation.actions';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import type { EyeCatcherType } from '@vylo/onboarding/public/upgrade-flow';
import type { IconName } from '@vylo/ui/icon/icon.component';

interface EyeCatcherLook {
  icon: IconName;
  arrow?: boolean;
  /** A smaller icon and no subtitle. */
  small?: boolean;
  /** What a tap means; the host of the card dispatches it. */
  dispatchActionOnClick?: ActionCreator<string, () => Action>;
}
export interface EyeCatcherConfig extends EyeCatcherLook {
  type: EyeCatcherType;
}

const looks: Readonly<Record<EyeCatcherType, EyeCatcherLook>> = {
  CONFIRM_EMAIL: {
    icon: 'vylo-plus-email-confirmation',
    arrow: true,
    dispatchActionOnClick: EmailConfirmationActions.eyeCatcherClicked,
  },
  CHANGE_EMAIL: { icon: 'vylo-plus-email-confirmation', small: true },
  NEW_YEAR_CONFIRM_INSURER: { icon: 'vylo-plus-insurance' },
  ALLOW_NOTIFICATIONS: {
    icon: 'vylo-plus-push-consent',
    dispatchActionOnClick: AllowNotificationsActions.allowNotificationsEyeCatcherClicked,
  },
  PERSONAL_DETAILS: { icon: 'vylo-plus-unlock' },
  LOAD_INSURANCE_DETAIL: {
    icon: 'vylo-plus-load-insurance',
    dispatchActionOnClick: InsuranceModelActions.startInsuranceLoadClicked,
  },
  KYC: { icon: 'vylo-plus-unlock' },
  ENABLE_THIS_FEATURE: { icon: 'vylo-plus-unlock' },
  REGISTER: {
    icon: 'vylo-plus-register',
    dispatchActionOnClick: RegisterActions.registerEyeCatcherClicked,
  },
  INSURER_SELECT: { icon: 'vylo-plus-insurance' },
  COMPLETE_PROFILE: { icon: 'vylo-plus-diamond', small: true },
};

export const getEyeCatcherConfig = (type: EyeCatcherType): EyeCatcherConfig => ({ type, ...looks[type] });
