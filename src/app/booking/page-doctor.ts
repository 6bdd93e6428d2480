import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectEntities, selectSelected } from '@vylo/doctors/public/doctor-item.store';

/** Whom a page's own address names as `doctorId`. The selected doctor may be one that was looked at before. */
export function injectPageDoctor() {
  const doctorId = inject(ActivatedRoute).snapshot.paramMap.get('doctorId') ?? '';
  const store = inject(Store);
  const entities = store.selectSignal(selectEntities);
  const selected = store.selectSignal(selectSelected);
  const doctor = computed(() => entities()[doctorId]);
  /** Who is known already stays on the screen. */
  const request = computed(() => (doctor() ? undefined : selected()));
  return { doctorId, doctor, request };
}
