import { createAction, props } from '@ngrx/store';
import type { KycTransaction } from '@vylo/onboarding/public/user-profile';

/** The identity check by the outside provider. */
export const KycActions = {
  startTransactionSucceeded: createAction(
    '[KYC API] Start Transaction Succeeded',
    props<{ transaction: KycTransaction }>(),
  ),
  checkKycTransactionSucceeded: createAction(
    '[KYC API] Check KYC Transaction Succeeded',
    props<{ transaction: KycTransaction }>(),
  ),
};
