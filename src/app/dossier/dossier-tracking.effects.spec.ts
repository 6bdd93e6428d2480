import { importProvidersFrom } from '@angular/core';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { setUpApp } from '../../testing/app';
import { DossierModule } from './dossier.module';

it('analytics hears what was looked for once the typing has ended', async () => {
  vi.useFakeTimers();
  const searches: unknown[] = [];
  const hear = (event: Event) => searches.push((event as CustomEvent<UiTrackingEvent>).detail.schema.options);
  document.addEventListener(TRACKING_EVENT, hear);
  const { store } = setUpApp([importProvidersFrom(DossierModule)]);

  for (const value of ['K', 'Knie', null]) store.dispatch(DossierActions.searchTermUpdated({ value }));
  await vi.advanceTimersByTimeAsync(5000);
  store.dispatch(DossierActions.filterApplied({ labelIds: [] }));
  store.dispatch(DossierActions.filterApplied({ categoryId: 'guide', labelIds: ['a', 'b'] }));
  store.dispatch(DossierActions.labelCleared({ personalLabelId: 'a' }));

  document.removeEventListener(TRACKING_EVENT, hear);
  vi.useRealTimers();
  expect(searches).toEqual([
    { search_text: 'dossier_term', search_category: null, search_label_quantity: 0 },
    { search_text: null, search_category: 'guide', search_label_quantity: 2 },
    { search_text: null, search_category: null, search_label_quantity: 1 },
  ]);
});
