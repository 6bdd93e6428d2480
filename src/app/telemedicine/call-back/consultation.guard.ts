import { inject } from '@angular/core';
import { type CanActivateFn, type ParamMap, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIntent } from '@vylo/prevention/public/vaccination-consultation.store';

export const isForVaccination = (query: ParamMap): boolean =>
  query.get('type') === 'VACCINATION_CONSULTATION';

/** After a reload the answers that the call-back is about are gone. */
export const consultationGuard: CanActivateFn = ({ queryParamMap }) =>
  !isForVaccination(queryParamMap) ||
  inject(Store).selectSignal(selectIntent)() !== null ||
  inject(Router).parseUrl('/vaccination/start');
