import type { PlatformName } from '@vylo/core/device/platform';
import type { Language } from '@vylo/core/texts/language';

/** The settings that a build fixes. One record for each target, see the files beside this one. */
export interface Environment {
  /** "production", "staging", "development", "local"; "cypress" marks builds for automated tests. */
  name: string;
  production: boolean;
  /** Base address of the backend, ending in "/". */
  apiUrl: string;
  apiKey: string;
  auth0: {
    tenantUrl: string;
    clientId: string;
    audience: string;
    mfaAudience: string;
    legacyClientId: string;
    nativeRedirectUri: string;
    /** Begins the names of the token's own claims. */
    claimNamespace: string;
  };
  auth0PostLoginApiUrl?: string;
  /** Minutes in the background after which a session has to be verified again. */
  verificationTimeout: number;
  /** Stretches or shortens every wait for work that the server does. */
  waitTimeFactor: number;
  pageAnimations: boolean;
  sentryEnabled: boolean;
  sentryDsn: string;
  sentrySampleRate: number;
  snowPlowEnabled: boolean;
  snowplowUrl: string;
  snowPlowAppIdSuffix: string;
  contentful: { spaceId: string; token: string; host: string };
  featureToggleEntryId: string;
  /** Where the pictures of medicines are, each below its product number. They need no key. */
  medicamentImagesUrl: string;
  /** `pagesUrl`: where the push service shows its pages, such as the choice of e-mails. */
  airship: { airshipAppKey: string; pagesUrl: string; emailPreferenceCenter: Record<Language, string> };
  googleMaps: { apiKey: string; iosApiKey: string };
  doctorChat: { iFrameUrl: string; apiKeyDuromel: string };
  medicoSearch: { iFrameUrl: string; applicationId: string; tokenPrefix: string };
  /** Telephone numbers of partners and of our own support, "+" and digits. */
  hotlines: Record<
    'support' | 'kuravo' | 'kidsLine' | 'ostrel' | 'tessan' | 'duromel' | 'medgate' | 'sante24' | 'concordia',
    string
  >;
  /** Bytes. Texts name the limit for uploads. */
  dossier: { upload: { maxFileSize: number }; sendToDoctor: { maxFileSize: number } };
  /** Hours after an assessment in which a time frame can be set up. */
  tessanTimeFramePeriod: number;
  pixel: { host: string };
  /** Empty in production builds: the address itself is a secret. */
  slackClipboardHook: string;
  /** Where links into the app come from. */
  links: { appHost: string; identityHost: string; urlScheme: string };
  /** Where the newest version of the app is. */
  storePages: Record<PlatformName, string>;
}
