import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectEntities, selectSelected } from './doctor-item.store';

/** Whom a page's own address names: other pages of doctors live below and above it, and only one is selected. */
export function injectPageDoctor(parameter: 'doctorId' | 'id' = 'doctorId') {
  const doctorId = inject(ActivatedRoute).snapshot.paramMap.get(parameter) ?? '';
  const store = inject(Store);
  const entities = store.selectSignal(selectEntities);
  const selected = store.selectSignal(selectSelected);
  const doctor = computed(() => entities()[doctorId]);
  /** Who is known already stays on the screen. */
  const request = computed(() => (doctor() ? undefined : selected()));
  return { doctorId, doctor, request };
}
