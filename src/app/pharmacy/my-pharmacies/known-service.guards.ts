import { inject } from '@angular/core';
import { type CanActivateFn, RedirectCommand, Router } from '@angular/router';
import { getPharmacyServiceByKey } from '../public/pharmacy-service-catalogue';

/** Old links may name a service that is gone. */
const knownGuard =
  (param: string, kind: 'service' | 'serviceGroup'): CanActivateFn =>
  ({ paramMap }) => {
    const entry = getPharmacyServiceByKey(paramMap.get(param) ?? '');
    const searchPage = inject(Router).parseUrl('/my-pharmacies/search');
    return entry?.[kind] !== undefined || new RedirectCommand(searchPage, { replaceUrl: true });
  };

export const knownServiceGuard = knownGuard('serviceKey', 'service');
export const knownServiceGroupGuard = knownGuard('groupKey', 'serviceGroup');
