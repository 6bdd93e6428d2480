import { defaultLanguage, deviceLanguage, storedTrackingGroupId } from '@vylo/core/settings/app-utils';
import { logger } from '@vylo/core/logger/logger';
import { normalizeLanguage } from '@vylo/core/texts/language';
import { isLegacyInsurerId, migrateLegacyInsurerId } from '@vylo/profile/public/insurer-lookup';
import type { BasicInsurance, UserProfile } from '@vylo/profile/public/user-profile';

/** Earlier versions kept the insurance beside the other fields. */
interface StoredUserData extends Partial<UserProfile> {
  insuranceId?: string | number;
  insuranceModelId?: string | number;
  insuranceCardNumber?: string | number;
}

interface RepairedUserData {
  userData: UserProfile;
  /** What storage should hold from now on; absent when it holds that already. */
  toStore: StoredUserData | undefined;
}

const TRACKING_GROUPS = 101;
/** For who has never confirmed the insurer: so long ago that the app asks. */
const FIRST_CONFIRMATION = '2022-01-01T00:00:00.000Z';

/** Completes what is missing in the profile that the device keeps, and brings older records up to date. */
export function repairUserData(stored: unknown): RepairedUserData {
  const known: StoredUserData = typeof stored === 'object' && stored ? stored : { basicInsurance: null };
  const complete = {
    ...known,
    language: typeof known.language === 'string' ? known.language : defaultLanguage(),
    trackingGroupId: known.trackingGroupId ?? storedTrackingGroupId() ?? randomTrackingGroup(),
  };
  const insurance = known.basicInsurance ?? legacyInsurance(known);
  const basicInsurance = withCurrentInsurer(insurance);
  const isMigrated = basicInsurance !== insurance;
  const isCompleted =
    complete.language !== known.language || complete.trackingGroupId !== known.trackingGroupId;

  return {
    userData: {
      ...complete,
      language: normalizeLanguage(deviceLanguage() ?? complete.language),
      basicInsurance: { ...basicInsurance, confirmed: basicInsurance.confirmed ?? FIRST_CONFIRMATION },
    },
    toStore: isMigrated ? { ...complete, basicInsurance } : isCompleted ? complete : undefined,
  };
}

const randomTrackingGroup = () => Math.floor(Math.random() * TRACKING_GROUPS);

const legacyInsurance = (known: StoredUserData): BasicInsurance => ({
  insurerId: known.insuranceId?.toString() ?? null,
  modelId: known.insuranceModelId?.toString() ?? null,
  cardId: known.insuranceCardNumber?.toString() ?? null,
});

function withCurrentInsurer(insurance: BasicInsurance): BasicInsurance {
  const { insurerId } = insurance;
  if (!insurerId || !isLegacyInsurerId(insurerId)) return insurance;
  const current = migrateLegacyInsurerId(insurerId);
  logger.info(`Migrated user insurance from ${insurerId} to ${current}`);
  return { ...insurance, insurerId: current };
}
