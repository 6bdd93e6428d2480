import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { selectHasPatient } from '../public/symptomchecker.store';

/** After a reload nobody knows any more whom the dialog was about. */
export const patientGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectHasPatient)() || inject(Router).parseUrl('/symptomchecker/patient');

/** The questions need an account; the first page offers one. */
export const signedInGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectIsLoggedIn)() || inject(Router).parseUrl('/symptomchecker/start');
