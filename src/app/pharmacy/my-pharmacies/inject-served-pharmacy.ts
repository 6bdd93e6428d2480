import { type Signal, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectQuery } from '@vylo/core/navigation/inject-query';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { injectPharmacy } from './inject-pharmacy';

interface ServedPharmacy {
  id: Signal<string | null>;
  pharmacy: Signal<Pharmacy | undefined>;
  load: () => void;
}

/** Where the user wants a service: the address names it. */
export function injectServedPharmacy(): ServedPharmacy {
  const store = inject(Store);
  const query = injectQuery();
  const id = computed(() => query().get('pharmacy'));
  return {
    id,
    pharmacy: injectPharmacy(id),
    load: () => {
      const pharmacyId = id();
      if (pharmacyId) store.dispatch(PharmacyActions.loadPharmacyRetried({ pharmacyId }));
    },
  };
}
