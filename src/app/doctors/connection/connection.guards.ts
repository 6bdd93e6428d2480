import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { type DoctorConnectSliceState, selectDoctorConnectState } from '../public/doctor-connect.store';

/** The questions follow the consent: a link must not lead past it. */
export const connectionQuestionsGuard: CanActivateFn = ({ params }) => {
  const router = inject(Router);
  const consentPage = router.createUrlTree(['/doctor/list', params['id'], 'connection']);
  return router.url.startsWith(router.serializeUrl(consentPage)) || consentPage;
};

/** An outcome shows only after its request, and for the doctor whom that was about. */
const outcomeGuard =
  (isAsked: (state: DoctorConnectSliceState) => boolean): CanActivateFn =>
  ({ params }) => {
    const state = inject(Store).selectSignal(selectDoctorConnectState)();
    return (
      (state.doctorId === params['id'] && isAsked(state)) ||
      inject(Router).createUrlTree(['/doctor/list', params['id']])
    );
  };

export const connectGuard = outcomeGuard(({ connectState }) => connectState !== null);
export const disconnectGuard = outcomeGuard(({ connectState }) => connectState === null);
