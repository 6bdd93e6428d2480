import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectById } from '@vylo/dossier/public/dossier.selectors';

/** The prescription that a page's address names, unless the page knows which, as soon as the dossier has it. */
export function injectPagePrescription(
  id = inject(ActivatedRoute).snapshot.paramMap.get('prescriptionId') ?? '',
) {
  const item = inject(Store).selectSignal(selectById(id));
  const prescription = computed(() => {
    const found = item();
    return found?.type === 'PRESCRIPTION' ? found : undefined;
  });
  return { id, prescription };
}
