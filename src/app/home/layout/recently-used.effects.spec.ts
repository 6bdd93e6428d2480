import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appReady } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { setUpApp } from '../../../testing/app';
import { RecentlyUsedEffects } from './recently-used.effects';

it('only services that the user stayed with are remembered, and only those without pages of their own', () => {
  vi.useFakeTimers();
  const setRecentlyUsedFeatureItem = vi.fn();
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([RecentlyUsedEffects])),
    { provide: RecentlyUsedService, useValue: { setRecentlyUsedFeatureItem } },
  ]);
  const open = (type: string) =>
    store.dispatch(
      LayoutActions.featureCardClicked({ config: { order: 1, page: 'GUIDE', color: 'PRIMARY', type } }),
    );
  open('ALLERGIES');
  vi.advanceTimersByTime(1900);
  store.dispatch(LayoutActions.homePageEntered());
  vi.advanceTimersByTime(2000);
  for (const type of ['HOME_REMEDIES', 'SKIN_CHECK']) {
    open(type);
    vi.advanceTimersByTime(2000);
  }
  expect(setRecentlyUsedFeatureItem.mock.calls).toEqual([['SKIN_CHECK']]);
  vi.useRealTimers();
});

it('what earlier versions kept in clear is gone after a start, and nothing else', async () => {
  localStorage.clear();
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([RecentlyUsedEffects]))]);
  const storage = TestBed.inject(StorageService);
  for (const key of [StorageKey.LAYOUT, StorageKey.RECENTLY_USED_ITEMS, StorageKey.REMEMBER_ME])
    await storage.setJSON(key, ['Knie']);
  store.dispatch(appReady());
  await vi.waitFor(() => expect(Object.keys(localStorage)).toHaveLength(1));
  expect(await storage.getJSON(StorageKey.REMEMBER_ME)).toEqual(['Knie']);
});
