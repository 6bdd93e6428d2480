import { createAction, props } from '@ngrx/store';
import type { RedirectRoute } from '@vylo/core/store/redirects';
import type { KycTransaction } from '@vylo/profile/public/user-profile';

/** The identity check by the outside provider. */
export const KycActions = {
  /** `redirectUrl`: where the user goes on after the check. */
  kycFromRecoFlowStarted: createAction(
    '[KYC] KYC From Reco Flow Started',
    props<{ redirectUrl: RedirectRoute }>(),
  ),
  startTransactionSucceeded: createAction(
    '[KYC API] Start Transaction Succeeded',
    props<{ transaction: KycTransaction }>(),
  ),
  startTransactionFailed: createAction('[KYC API] Start Transaction Failed'),
  checkKycTransaction: createAction('[KYC] Check KYC Transaction'),
  checkKycTransactionSucceeded: createAction(
    '[KYC API] Check KYC Transaction Succeeded',
    props<{ transaction: KycTransaction }>(),
  ),
  checkKycTransactionFailed: createAction('[KYC API] Check KYC Transaction Failed'),
  /** By the provider's word, or because no answer came. */
  verificationFailed: createAction('[KYC] Verification Failed', props<{ transaction: KycTransaction }>()),
  kycCompleted: createAction('[KYC] KYC Completed'),
};
