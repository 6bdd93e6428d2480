import type { FeatureToggle } from '@vylo/core/content/feature-toggle';
import type { Translations } from '@vylo/core/texts/translations';
import type { BiometricSettings } from '@vylo/identity/public/biometric-settings';
import type { Auth0ClientState, GuestSession, RememberMe } from '@vylo/identity/public/session.types';
import type { UserProfile } from '@vylo/profile/public/user-profile';

/** What the app knew when it was last open, read before the first screen shows. */
export interface CachedStartState {
  translations: Translations;
  cachedUserData: UserProfile;
  cachedFeatureToggle: FeatureToggle;
  isNotificationSettingsConfirmed: boolean;
  experiments: Record<string, boolean> | null;
  isPreviewMode: boolean;
  guestSession?: GuestSession;
  auth0ClientState: Auth0ClientState;
  rememberMe: RememberMe | null;
  biometrics: BiometricSettings | null;
  /** Belongs to the satisfaction survey, which checks its shape. */
  csatFeedbackLog: unknown;
}
