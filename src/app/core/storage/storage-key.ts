/** The strings are a file format on every phone: never rename them. */
export const StorageKey = {
  USER_DATA: 'user-data',
  USER_SESSION: 'user-session',
  MESSAGE_DRAFTS: 'message-draft',
  APP_ALREADY_OPENED: 'app-already-opened',
  PREVIEW_MODE: 'preview-mode',
  REMEMBER_ME: 'remember-me',
  BIOMETRIC_LOGIN: 'biometric-login',
  LOGIN_IN_PROGRESS: 'login-in-progress',
  FEATURE_TOGGLE: 'feature-toggle',
  EXPERIMENTS: 'experiments',
  LAYOUT: 'layout',
  RECENTLY_USED_ITEMS: 'recently-used-items',
  TRACKING_OPT_IN: 'tracking-opt-in',
  DEBUG_MENU_ENABLED: 'debug-menu-enabled',
  NOTIFICATIONS_SETTINGS_CONFIRMED: 'notifications-settings-confirmed',
  INSURANCE_DETAILS_SKIPPED: 'insurance-details-skipped',
  CSAT_FEEDBACK_LOG: 'csat-feedback-log',
  APP_DATE_CLOSED_UPDATE_MODAL: 'app-date-closed-update-modal',
  DO_NOT_SHOW_START_OF_NAVIGATOR: 'do-not-show-start-of-navigator',
} as const;
export type StorageKey = (typeof StorageKey)[keyof typeof StorageKey];
