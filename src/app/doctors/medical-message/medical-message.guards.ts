import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { type MedicalMessageState, selectMedicalMessageState } from '../public/medical-message.store';

/** An outcome shows only after its request; a link leads to where that is made. */
const outcomeGuard =
  (
    isKnown: (state: MedicalMessageState, providerId: unknown) => boolean,
    ...origin: string[]
  ): CanActivateFn =>
  ({ params }) => {
    const { providerId } = params;
    const state = inject(Store).selectSignal(selectMedicalMessageState)();
    const path = ['/medical-message', ...origin, ...(providerId ? [String(providerId)] : [])];
    return isKnown(state, providerId) || inject(Router).createUrlTree(path);
  };

export const messageSentGuard = outcomeGuard(({ sendingStatus }) => sendingStatus.success, 'start');
export const messageFailedGuard = outcomeGuard(({ sendingStatus }) => Boolean(sendingStatus.error), 'start');
export const activationResultGuard = outcomeGuard(
  ({ activationStatus: { loading, success, error }, selectedProvider }, providerId) =>
    (loading || success || Boolean(error)) && selectedProvider?.organization.id === providerId,
  'activation',
);
