import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectHasPatient } from '../public/prevention.store';

/** After a reload nobody knows any more of whom the questions speak. */
export const patientGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectHasPatient)() || inject(Router).parseUrl('/prevention/patient');
