import { type Signal, computed } from '@angular/core';
import type { ParamMap } from '@angular/router';
import { injectQuery } from '@vylo/core/navigation/inject-query';
import { getPharmacyServiceByKey } from '@vylo/pharmacy/public/pharmacy-service-catalogue';
import type { HealthServiceType } from '../public/health-service-type';

/** What is to be booked travels from page to page in their addresses. */
export const chosenServices = (query: ParamMap): HealthServiceType[] =>
  query.getAll('services').flatMap((key) => getPharmacyServiceByKey(key)?.service ?? []);

/** Of the vaccine that the user has been prescribed. */
export function injectPrescriptionId(): Signal<string | null> {
  const query = injectQuery();
  return computed(() => query().get('prescriptionId'));
}
