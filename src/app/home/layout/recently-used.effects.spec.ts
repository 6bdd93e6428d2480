import { importProvidersFrom } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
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
