import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { getPharmacyServiceByKey } from '../public/pharmacy-service-catalogue';

/** Old links may name a service that is gone. */
const knownGuard =
  (param: string, kind: 'service' | 'serviceGroup'): CanActivateFn =>
  ({ paramMap }) =>
    getPharmacyServiceByKey(paramMap.get(param) ?? '')?.[kind] !== undefined ||
    inject(Router).parseUrl('/my-pharmacies/search');

export const knownServiceGuard = knownGuard('serviceKey', 'service');
export const knownServiceGroupGuard = knownGuard('groupKey', 'serviceGroup');
