import { parseFeatureToggle } from '@vylo/core/content/feature-toggle';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import type { StorageService } from '@vylo/core/storage/storage.service';
import type { CachedStartState } from '@vylo/core/store/cached-start-state';
import type { GuestSession } from '@vylo/identity/public/session.types';
import { repairUserData } from './cached-user-data';

type StartCache = Omit<CachedStartState, 'translations' | 'auth0ClientState'>;

/** What the device remembers. A value that is damaged or refused counts as absent. */
export async function readStartCache(storage: StorageService): Promise<StartCache> {
  const orNull = (key: StorageKey) => (error: unknown) => {
    logger.error(`Stored value "${key}" is out of reach`, error);
    return null;
  };
  const readJSON = (key: StorageKey) => storage.getJSON(key).catch(orNull(key));

  const [
    user,
    session,
    messageDrafts,
    preview,
    toggles,
    isConfirmed,
    experiments,
    rememberMe,
    biometrics,
    csatFeedbackLog,
    detailsSkippedFor,
  ] = await Promise.all([
    readUserData(storage),
    storage.getSecureJSON(StorageKey.USER_SESSION),
    storage.getSecureJSON(StorageKey.MESSAGE_DRAFTS),
    storage.get(StorageKey.PREVIEW_MODE).catch(orNull(StorageKey.PREVIEW_MODE)),
    readJSON(StorageKey.FEATURE_TOGGLE),
    readJSON(StorageKey.NOTIFICATIONS_SETTINGS_CONFIRMED),
    readJSON(StorageKey.EXPERIMENTS),
    readJSON(StorageKey.REMEMBER_ME),
    readJSON(StorageKey.BIOMETRIC_LOGIN),
    readJSON(StorageKey.CSAT_FEEDBACK_LOG),
    readJSON(StorageKey.INSURANCE_DETAILS_SKIPPED),
  ]);

  const guest = recordOrNull<GuestSession>(session);
  const guestSession = guest?.isGuest ? guest : undefined;
  const isPreviewMode = typeof preview === 'boolean' ? preview : !user.stored || Boolean(guestSession);
  const { userData, toStore } = repairUserData(user.stored);
  if (user.isReadable) {
    if (preview === undefined) {
      await storage.set(StorageKey.PREVIEW_MODE, isPreviewMode).catch(orNull(StorageKey.PREVIEW_MODE));
    }
    if (toStore) await storage.setSecureJSON(StorageKey.USER_DATA, toStore);
  }

  return {
    cachedUserData: userData,
    cachedFeatureToggle: parseFeatureToggle(toggles),
    isNotificationSettingsConfirmed: isConfirmed === true,
    experiments: recordOrNull(experiments),
    isPreviewMode,
    guestSession,
    rememberMe: recordOrNull(rememberMe),
    biometrics: recordOrNull(biometrics),
    csatFeedbackLog,
    detailsSkippedFor,
    messageDrafts: messageDrafts as object | null,
  };
}

/**
 * A guest's profile lies nowhere else. When the phone refuses to hand it out, the app goes on without it,
 * but must not write over it.
 */
async function readUserData(storage: StorageService): Promise<{ stored: unknown; isReadable: boolean }> {
  try {
    return { stored: await storage.readSecureJSON(StorageKey.USER_DATA), isReadable: true };
  } catch (error) {
    logger.error('User data cannot be read', error);
    return { stored: null, isReadable: false };
  }
}

const recordOrNull = <T extends object>(value: unknown): T | null =>
  typeof value === 'object' && !Array.isArray(value) ? (value as T | null) : null;
