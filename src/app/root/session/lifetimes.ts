import { StorageKey } from '@vylo/core/storage/storage-key';

/** What ends something that the app remembers. Each of them also ends what those before it do. */
export const End = { OTHER_USER: 0, LOGOUT: 1, FULL_RESET: 2, NEVER: 3 } as const;
export type End = (typeof End)[keyof typeof End];

const STORED: Readonly<Record<StorageKey, End>> = {
  [StorageKey.USER_DATA]: End.OTHER_USER,
  [StorageKey.USER_SESSION]: End.OTHER_USER,
  [StorageKey.MESSAGE_DRAFTS]: End.OTHER_USER,
  [StorageKey.LAYOUT]: End.OTHER_USER,
  [StorageKey.RECENTLY_USED_ITEMS]: End.OTHER_USER,
  [StorageKey.TRACKING_OPT_IN]: End.OTHER_USER,
  [StorageKey.NOTIFICATIONS_SETTINGS_CONFIRMED]: End.OTHER_USER,
  [StorageKey.INSURANCE_DETAILS_SKIPPED]: End.OTHER_USER,
  [StorageKey.CSAT_FEEDBACK_LOG]: End.OTHER_USER,
  [StorageKey.DO_NOT_SHOW_START_OF_NAVIGATOR]: End.OTHER_USER,
  [StorageKey.EXPERIMENTS]: End.OTHER_USER,
  [StorageKey.LOGIN_IN_PROGRESS]: End.LOGOUT,
  [StorageKey.PREVIEW_MODE]: End.LOGOUT,
  [StorageKey.DEBUG_MENU_ENABLED]: End.LOGOUT,
  [StorageKey.REMEMBER_ME]: End.FULL_RESET,
  [StorageKey.BIOMETRIC_LOGIN]: End.FULL_RESET,
  [StorageKey.APP_ALREADY_OPENED]: End.NEVER,
  [StorageKey.APP_DATE_CLOSED_UPDATE_MODAL]: End.NEVER,
  [StorageKey.FEATURE_TOGGLE]: End.NEVER,
};

/** What describes the device, the app or the session itself. Every other slice ends with its user. */
const LASTING_SLICES: readonly string[] = [
  'app',
  'router',
  'sharedAuth',
  'lockScreen',
  'cities',
  'legal',
  'pushNotification',
];

/** Where slices hold what somebody has begun to write. It waits for their next login when the app has logged them out. */
export const DRAFTS = { medicalMessage: 'drafts', telemedicine: 'draft' } as const;

/** The stored keys that are still there afterwards. */
export const storedBeyond = (end: End): StorageKey[] =>
  Object.values(StorageKey).filter((key) => STORED[key] > end);

/** The stored keys that are gone afterwards. */
export const storedUntil = (end: End): StorageKey[] =>
  Object.values(StorageKey).filter((key) => STORED[key] <= end);

export const isPersonalSlice = (name: string): boolean => !LASTING_SLICES.includes(name);
