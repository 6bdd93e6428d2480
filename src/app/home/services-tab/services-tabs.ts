import {
  LayoutActions,
  selectDoctorCommonFeatureCards,
  selectDoctorTwoMostRecentlyUsed,
  selectGuideCommonFeatureCards,
  selectGuideTwoMostRecentlyUsed,
} from '@vylo/home/public/layout.store';

/** The guide and the doctors tab: the same page with other services. */
export const servicesTabs = {
  guide: {
    title: 'getGuidance',
    selectFeatureCards: selectGuideCommonFeatureCards,
    selectRecentlyUsed: selectGuideTwoMostRecentlyUsed,
    entered: LayoutActions.guidePageEntered,
    refreshed: LayoutActions.guidePageRefreshed,
  },
  doctors: {
    title: 'contactADoctor',
    selectFeatureCards: selectDoctorCommonFeatureCards,
    selectRecentlyUsed: selectDoctorTwoMostRecentlyUsed,
    entered: LayoutActions.doctorPageEntered,
    refreshed: LayoutActions.doctorPageRefreshed,
  },
} as const;
export type ServicesTab = (typeof servicesTabs)[keyof typeof servicesTabs];
