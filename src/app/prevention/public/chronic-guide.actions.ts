import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { withReason } from '@vylo/core/request/gone';
import type {
  ChronicGuideExperiment,
  ChronicGuidePage,
  ChronicGuideServiceEntry,
  ServiceIntroPage,
} from './chronic-guide-page';

export const ChronicGuideActions = {
  ...createActionGroup({
    source: 'Chronic Guide',
    events: {
      'Overview Page Entered': emptyProps(),
      'Disease Page Clicked': props<{ chronicGuidePage: ChronicGuidePage }>(),
      'Detail Page Entered': props<{ slug: string }>(),
      /** `position`: its place within its group, from 1. */
      'Service Clicked': props<{ service: ChronicGuideServiceEntry; position: number }>(),
      'Experiment Clicked': props<{ experiment: ChronicGuideExperiment }>(),
      'Education Card Dismissed': emptyProps(),
      'Curated Content Turned On': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Chronic Guide API',
    events: {
      'Load Pages Succeeded': props<{ chronicGuidePages: ChronicGuidePage[] }>(),
      'Load Pages Failed': emptyProps(),
      'Detail Page Load Not Needed': props<{ slug: string }>(),
      'Detail Page Load Succeeded': props<{ chronicGuidePage: ChronicGuidePage }>(),
      'Detail Page Load Failed': withReason,
    },
  }),
};

export const ServiceIntroActions = {
  serviceIntroPageEntered: createAction('[Chronic Guide Service Intro] Page Entered'),
  serviceIntroPagesLoadStarted: createAction('[Chronic Guide Service Intro] Pages Load Started'),
  serviceIntroPagesLoadSucceeded: createAction(
    '[Chronic Guide Service Intro] Pages Load Succeeded',
    props<{ serviceIntroPages: ServiceIntroPage[] }>(),
  ),
  serviceIntroPagesLoadFailed: createAction('[Chronic Guide Service Intro] Pages Load Failed'),
  serviceIntroButtonClicked: createAction(
    '[Chronic Guide Service Intro] Button Clicked',
    props<{ externalLink: string }>(),
  ),
};
