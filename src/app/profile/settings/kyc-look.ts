import type { Translations } from '@vylo/core/texts/translations';
import { KycStatus, type KycTransaction } from '../public/user-profile';
import type { IconName } from '@vylo/ui/icon/icon.component';

interface KycLook {
  note: string;
  icon: IconName;
  /** There is something to do. */
  hasChevron: boolean;
}

const PATIENCE_IN_MS = 7 * 24 * 60 * 60 * 1000;

/** How the settings show the state of the identity check. A check that takes too long may be started again. */
export function kycLook(transaction: KycTransaction | undefined, texts: Translations): KycLook {
  const { verified, pending, notVerified } = texts.auth.kyc.identity;
  switch (transaction?.status) {
    case KycStatus.VERIFIED:
      return { note: verified, icon: 'vylo-status-verified', hasChevron: false };
    case KycStatus.PENDING: {
      const isOverdue = Date.parse(transaction.modified ?? '') + PATIENCE_IN_MS <= Date.now();
      return { note: pending, icon: 'vylo-status-pending', hasChevron: isOverdue };
    }
    default:
      return { note: notVerified, icon: 'vylo-status-not-verified', hasChevron: true };
  }
}
