import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectEntities } from '../public/doctor-item.store';

/** The doctor or practice of the page's own address: other pages of doctors live below and above it. */
export function injectPageProvider() {
  const id = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';
  const entities = inject(Store).selectSignal(selectEntities);
  const provider = computed(() => entities()[id]);
  /** With whom documents are shared: the whole practice, where it does so as one. */
  const partnerName = computed(() => {
    const { organization, practitioner } = provider() ?? {};
    const doctor = organization?.documentSharingEnabledForPractice ? undefined : practitioner;
    return (doctor ?? organization)?.name ?? '';
  });
  return { id, provider, partnerName };
}
