import type { CanActivateFn, ParamMap } from '@angular/router';
import { intentGuard } from '@vylo/prevention/public/vaccination-intent.guard';

export const isForVaccination = (query: ParamMap): boolean =>
  query.get('type') === 'VACCINATION_CONSULTATION';

/** Such a call-back is about the answers that were given before. */
export const consultationGuard: CanActivateFn = (route, state) =>
  !isForVaccination(route.queryParamMap) || intentGuard(route, state);
