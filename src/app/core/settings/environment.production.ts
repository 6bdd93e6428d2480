import type { Environment } from './environment.type';

declare const VYLO_KEYS: Record<string, string>;

/** Keys and partner addresses come from the build machine, see tools/build.mjs. */
const key = (name: string): string => VYLO_KEYS[name] ?? '';

export const environment: Environment = {
  name: 'production',
  production: true,
  apiUrl: 'https://api.vylo.example/',
  apiKey: key('api'),
  auth0: {
    tenantUrl: 'https://login.vylo.example',
    clientId: key('identity-client'),
    audience: 'https://api.vylo.example/',
    mfaAudience: 'https://login.vylo.example/mfa/',
    legacyClientId: key('identity-legacy-client'),
    nativeRedirectUri: 'ch.vylo.app://login.vylo.example/auth/login',
    claimNamespace: 'https://vylo.example/claims',
  },
  verificationTimeout: 15,
  waitTimeFactor: 1,
  pageAnimations: true,
  sentryEnabled: true,
  sentryDsn: key('error-reports'),
  sentrySampleRate: 0.1,
  snowPlowEnabled: true,
  snowplowUrl: 'https://collector.vylo.example',
  snowPlowAppIdSuffix: '',
  contentful: { spaceId: key('content-space'), token: key('content'), host: 'https://content.vylo.example' },
  featureToggleEntryId: 'feature-toggles',
  medicamentImagesUrl: 'https://pictures.vylo.example/medicaments',
  airship: {
    airshipAppKey: key('push'),
    pagesUrl: key('push-pages'),
    emailPreferenceCenter: {
      de: key('mail-center-de'),
      fr: key('mail-center-fr'),
      it: key('mail-center-it'),
      en: key('mail-center-en'),
    },
  },
  googleMaps: { apiKey: key('maps'), iosApiKey: key('maps-ios') },
  doctorChat: { iFrameUrl: key('doctor-chat-page'), apiKeyDuromel: key('doctor-chat') },
  medicoSearch: {
    iFrameUrl: key('booking-widget-page'),
    applicationId: key('booking-widget'),
    tokenPrefix: key('booking-widget-prefix'),
  },
  hotlines: {
    support: key('hotline-support'),
    kuravo: key('hotline-kuravo'),
    kidsLine: key('hotline-kids-line'),
    ostrel: key('hotline-ostrel'),
    tessan: key('hotline-tessan'),
    duromel: key('hotline-duromel'),
    medgate: key('hotline-medgate'),
    sante24: key('hotline-sante24'),
    concordia: key('hotline-concordia'),
  },
  dossier: {
    upload: { maxFileSize: 6_000_000 },
    sendToDoctor: { maxFileSize: 10_000_000 },
  },
  tessanTimeFramePeriod: 72,
  pixel: { host: key('identity-check-page') },
  slackClipboardHook: '',
  links: {
    appHost: 'app.vylo.example',
    identityHost: 'login.vylo.example',
    urlScheme: 'ch.vylo.app',
  },
  storePages: {
    ios: 'https://apps.apple.com/ch/app/vylo/id1500000000',
    android: 'https://play.google.com/store/apps/details?id=ch.vylo.app',
    web: 'https://vylo.example/app',
  },
};
