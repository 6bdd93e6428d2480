import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { FailureReason } from '@vylo/core/request/gone';
import type {
  Medicament,
  MedicamentFilterCount,
  MedicamentSearchPage,
  MedicamentsFilter,
  MedicamentsFilterKey,
} from '../public/medicament';
import type { TopSymptom } from '../shared/top-symptoms';

export const MedifinderActions = {
  ...createActionGroup({
    source: 'Medifinder',
    events: {
      'Medicaments Page Entered': emptyProps(),
      'Medicaments Page Left': emptyProps(),
      'Load Top Medicaments Symptoms': emptyProps(),

      'Search Medicaments': props<{ term: string }>(),
      'Load Next Page': emptyProps(),
      'Reset Search': emptyProps(),

      /** The search goes on with what is set or removed here. */
      'Set Filter': props<{ filter: MedicamentsFilter }>(),
      'Remove Filter': props<{ filterKey: MedicamentsFilterKey }>(),
      /** These two come before a search. */
      'Set Filter From QueryParam': props<{ filter: MedicamentsFilter }>(),
      'Reset Default Filter': emptyProps(),

      /** Asks what a filter would leave before it applies. */
      'Get Filter Count': props<{ filter: MedicamentsFilter }>(),
      'Filter Closed': emptyProps(),

      'Load Medicament Details': props<{ productNr: number }>(),
      'Load Favorite Medicaments': emptyProps(),
      'Go Medicament By Barcode': props<{ barcode: string }>(),
      'Generics Info Box Closed': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Doctor',
    events: {
      'Add Favorite Medicament': props<{ productNumber: number }>(),
      'Remove Favorite Medicament': props<{ productNumber: number }>(),
    },
  }),
};

export const MedifinderApiActions = {
  ...createActionGroup({
    source: 'Medifinder API',
    events: {
      'Load Top Medicaments Symptoms Success': props<{ symptoms: TopSymptom[] }>(),
      'Load Top Medicaments Symptoms Failed': emptyProps(),
      'Search Medicaments Success': props<{ data: MedicamentSearchPage }>(),
      'Search Medicaments Failed': emptyProps(),
      'Load Next Page Succeeded': props<{ data: MedicamentSearchPage }>(),
      'Load Next Page Failed': emptyProps(),
      'Get Filter Count Success': props<{ data: MedicamentFilterCount }>(),
      'Get Filter Count Failed': emptyProps(),
      'Load Medicament Details Failed': props<FailureReason & { productNr: number }>(),
      'Load Favorite Medicaments Success': props<{ favoriteMedicaments: Medicament[] }>(),
      'Load Favorite Medicaments Failed': emptyProps(),
      'Go Medicament By Barcode Failed Not Found': emptyProps(),
      'Go Medicament By Barcode Failed Network': emptyProps(),
    },
  }),
  // The backend gets one change after another, so each answer belongs to the oldest.
  ...createActionGroup({
    source: 'Doctor API',
    events: {
      'Add Favorite Medicament Success': emptyProps(),
      'Add Favorite Medicament Failed': emptyProps(),
      'Remove Favorite Medicament Success': emptyProps(),
      'Remove Favorite Medicament Failed': emptyProps(),
      'Change Of Favorites Unanswered': emptyProps(),
    },
  }),
};
