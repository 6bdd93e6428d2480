import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIntent } from './vaccination-consultation.store';

/** After a reload the answers to the vaccination consultation are gone: it begins again. */
export const intentGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectIntent)() !== null ||
  inject(Router).parseUrl('/vaccination/consultation/start');
