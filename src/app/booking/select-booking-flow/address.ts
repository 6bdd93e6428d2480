import { type Signal, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type ParamMap } from '@angular/router';
import { getPharmacyServiceByKey } from '@vylo/pharmacy/public/pharmacy-service-catalogue';
import type { HealthServiceType } from '../public/health-service-type';

/** What is to be booked travels from page to page in their addresses. */
export const chosenServices = (query: ParamMap): HealthServiceType[] =>
  query.getAll('services').flatMap((key) => getPharmacyServiceByKey(key)?.service ?? []);

/** Of the vaccine that the user has been prescribed. A page that stays below others may get a new one. */
export function injectPrescriptionId(): Signal<string | null> {
  const query = toSignal(inject(ActivatedRoute).queryParamMap);
  return computed(() => query()?.get('prescriptionId') ?? null);
}
