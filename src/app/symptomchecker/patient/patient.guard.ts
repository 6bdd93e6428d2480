import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectHasPatient } from '../public/symptomchecker.store';

/** After a reload nobody knows any more whom the dialog was about. */
export const patientGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectHasPatient)() || inject(Router).parseUrl('/symptomchecker/patient');
