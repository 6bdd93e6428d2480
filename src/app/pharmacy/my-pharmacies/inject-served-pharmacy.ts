import { type Signal, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { injectPharmacy } from './inject-pharmacy';

interface ServedPharmacy {
  id: Signal<string | null>;
  pharmacy: Signal<Pharmacy | undefined>;
  load: () => void;
}

/** Where the user wants a service: the address names it. A page that stays below others may get a new one. */
export function injectServedPharmacy(): ServedPharmacy {
  const store = inject(Store);
  const query = toSignal(inject(ActivatedRoute).queryParamMap);
  const id = computed(() => query()?.get('pharmacy') ?? null);
  return {
    id,
    pharmacy: injectPharmacy(id),
    load: () => {
      const pharmacyId = id();
      if (pharmacyId) store.dispatch(PharmacyActions.loadPharmacyRetried({ pharmacyId }));
    },
  };
}
