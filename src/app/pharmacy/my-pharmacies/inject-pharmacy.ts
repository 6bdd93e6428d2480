import { type Signal, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import type { Pharmacy } from '../public/pharmacy';
import { selectSelectedPharmacy } from '../public/pharmacy.selectors';
import { selectEntities } from '../public/pharmacy.store';

/** The one that the page's own address names: pages of other pharmacies live below and above it. */
export function injectPharmacy(id: () => string | null): Signal<Pharmacy | undefined> {
  const store = inject(Store);
  const entities = store.selectSignal(selectEntities);
  const selected = store.selectSignal(selectSelectedPharmacy);
  // Only of the selected one it is sure which services have free slots.
  return computed(() => (selected().data?.id === id() ? selected().data : entities()[id() ?? '']));
}
