import { createSelector } from '@ngrx/store';
import type { RecentlyUsedItem } from '@vylo/home/public/layout-config';
import {
  LayoutActions,
  selectDoctorCommonFeatureCards,
  selectGuideCommonFeatureCards,
  selectRecentlyUsedConfig,
} from '@vylo/home/public/layout.store';
import { selectOffers } from '../layout/offers';

const selectGuideTiles = selectOffers(selectGuideCommonFeatureCards);
const selectDoctorTiles = selectOffers(selectDoctorCommonFeatureCards);

/** An item belongs to the tab that has a tile for its service. */
const selectTwoMostRecentlyUsed = (selectTiles: typeof selectGuideTiles) =>
  createSelector(selectRecentlyUsedConfig, selectTiles, (items, tiles) => {
    const isRepeated = (item: RecentlyUsedItem, index: number) =>
      items.findIndex(({ type, resourceId }) => type === item.type && resourceId === item.resourceId) < index;
    return items
      .filter((item, index) => !isRepeated(item, index))
      .flatMap((item) => {
        const tile = tiles.find(({ config }) => config.type === item.type);
        return tile ? [{ item, service: tile.service }] : [];
      })
      .slice(0, 2);
  });

export const selectGuideTwoMostRecentlyUsed = selectTwoMostRecentlyUsed(selectGuideTiles);
export const selectDoctorTwoMostRecentlyUsed = selectTwoMostRecentlyUsed(selectDoctorTiles);

/** The guide and the doctors tab: the same page with other services. */
export const servicesTabs = {
  guide: {
    title: 'getGuidance',
    selectTiles: selectGuideTiles,
    selectRecentlyUsed: selectGuideTwoMostRecentlyUsed,
    entered: LayoutActions.guidePageEntered,
    refreshed: LayoutActions.guidePageRefreshed,
  },
  doctors: {
    title: 'contactADoctor',
    selectTiles: selectDoctorTiles,
    selectRecentlyUsed: selectDoctorTwoMostRecentlyUsed,
    entered: LayoutActions.doctorPageEntered,
    refreshed: LayoutActions.doctorPageRefreshed,
  },
} as const;
export type ServicesTabName = keyof typeof servicesTabs;
