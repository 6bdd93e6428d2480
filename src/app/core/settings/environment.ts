import type { Environment } from './environment.type';

/**
 * The app on the developer's own machine: everything outside it is played by `local/`,
 * which listens one port above the app. 127.0.0.1 and not "localhost", which the app itself may own on a phone.
 */
const world = `http://127.0.0.1:${Number(globalThis.location?.port || 4200) + 1}`;

export const environment: Environment = {
  name: 'local',
  production: false,
  apiUrl: `${world}/api/`,
  apiKey: 'local-api-key',
  auth0: {
    tenantUrl: `${world}/identity`,
    clientId: 'vylo-local',
    audience: 'https://api.vylo.example/',
    mfaAudience: `${world}/identity/mfa/`,
    legacyClientId: 'vylo-local-legacy',
    nativeRedirectUri: 'ch.vylo.app://login.vylo.example/auth/login',
    claimNamespace: 'https://vylo.example/claims',
  },
  verificationTimeout: 15,
  waitTimeFactor: 1,
  pageAnimations: true,
  sentryEnabled: false,
  sentryDsn: '',
  sentrySampleRate: 0,
  snowPlowEnabled: true,
  snowplowUrl: `${world}/collector`,
  snowPlowAppIdSuffix: '-local',
  contentful: { spaceId: 'vylo', token: 'local-delivery-token', host: `${world}/content` },
  featureToggleEntryId: 'feature-toggles',
  medicamentImagesUrl: `${world}/pictures/medicaments`,
  airship: {
    airshipAppKey: 'local-push-key',
    pagesUrl: `${world}/partners/emails`,
    emailPreferenceCenter: { de: 'center-de', fr: 'center-fr', it: 'center-it', en: 'center-en' },
  },
  googleMaps: { apiKey: '', iosApiKey: '' },
  doctorChat: { iFrameUrl: `${world}/partners/doctor-chat`, apiKeyDuromel: 'local-chat-key' },
  medicoSearch: {
    iFrameUrl: `${world}/partners/booking-widget`,
    applicationId: 'vylo-local',
    tokenPrefix: 'local-',
  },
  hotlines: {
    support: '+41440000000',
    kuravo: '+41800000001',
    kidsLine: '+41800000002',
    ostrel: '+41800000003',
    tessan: '+41800000011',
    duromel: '+41800000012',
    medgate: '+41800000021',
    sante24: '+41800000022',
    concordia: '+41800000023',
  },
  dossier: {
    upload: { maxFileSize: 6_000_000 },
    sendToDoctor: { maxFileSize: 10_000_000 },
  },
  tessanTimeFramePeriod: 72,
  pixel: { host: `${world}/partners/identity-check` },
  slackClipboardHook: `${world}/partners/team-chat`,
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
