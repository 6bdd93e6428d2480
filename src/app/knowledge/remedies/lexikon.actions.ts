import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { HausmittelEntry, HausmittelSearchEntry } from '@vylo/core/content/content.types';
import type { TopSymptom } from '../shared/top-symptoms';

export const LexikonActions = {
  loadHausmittelList: createAction('[Lexikon] Load Hausmittel Search'),
  ...createActionGroup({
    source: 'Lexikon',
    events: {
      /** The start page needs all lists, also when one of them has failed. */
      'Hausmittel Page Entered': emptyProps(),
      'Load Hausmittel': props<{ id: string }>(),
      'Other Hausmittel Wanted': emptyProps(),
      'Search Hausmittel By Term': props<{ term: string }>(),

      'Load Favorite Hausmittel Success': props<{ favorites: string[] }>(),
      'Load Favorite Hausmittel Failed': emptyProps(),
      'Add Favorite Hausmittel': props<{ hausmittelId: string }>(),
      'Remove Favorite Hausmittel': props<{ hausmittelId: string }>(),
      // The backend gets one change after another, so each answer belongs to the oldest.
      'Add Favorite Hausmittel Success': emptyProps(),
      'Add Favorite Hausmittel Failed': emptyProps(),
      'Remove Favorite Hausmittel Success': emptyProps(),
      'Remove Favorite Hausmittel Failed': emptyProps(),
    },
  }),
};

export const LexikonApiActions = {
  loadHausmittelListSuccess: createAction(
    '[Lexikon API] Load Hausmittel Search Success',
    props<{ response: HausmittelSearchEntry[] }>(),
  ),
  loadHausmittelListFailed: createAction('[Lexikon API] Load Hausmittel Search Failed'),
  ...createActionGroup({
    source: 'Lexikon API',
    events: {
      'Load Top Hausmittel Symptoms Success': props<{ symptoms: TopSymptom[] }>(),
      'Load Top Hausmittel Symptoms Failed': emptyProps(),
      'Load Hausmittel Success': props<{ id: string; response: HausmittelEntry }>(),
      'Load Hausmittel Failed': props<{ id: string }>(),
    },
  }),
};
