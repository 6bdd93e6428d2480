import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { DataLibraryService } from '@vylo/analytics/public/data-library.service';
import { dossierItemEntityTypes } from './dossier-item-entity-types';
import { debounceTime, filter, map, tap } from 'rxjs/operators';
import type { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import { trackDossierSearchInitiate } from './search-tracking';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { selectFilter } from '@vylo/dossier/public/dossier.selectors';

/** Milliseconds without another letter: then the user has said what is looked for. */
const END_OF_TYPING = 5000;

/** Lets analytics know how the dossier is used. */
@Injectable()
export class DossierTrackingEffects {
  private readonly actions$ = inject(Actions);
  private readonly dataLibrary = inject(DataLibraryService);
  private readonly filter = inject(Store).selectSignal(selectFilter);

  readonly trackOpened$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DossierActions.dossierItemClicked),
        tap(({ item }) =>
          this.dataLibrary.trackCustomEvent(
            { trigger: 'select', label: 'dossier_item', component: 'card', component_event: 'card_select' },
            toBusinessObjects(item),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly trackSelected$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DossierActions.dossierSelectorItemSelected),
        tap(({ item, selected }) =>
          this.dataLibrary.trackCustomEvent(
            {
              trigger: 'select',
              label: 'dossier_selector_item',
              component: 'card',
              component_event: 'card_state',
              start_state: selected ? 'inactive' : 'active',
              end_state: selected ? 'active' : 'inactive',
            },
            toBusinessObjects(item),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly trackSearched$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DossierActions.searchTermUpdated),
        map(() => this.filter()),
        // An emptied field does not hide what was looked for.
        filter(({ searchTerm, categoryId }) => Boolean(searchTerm ?? categoryId)),
        debounceTime(END_OF_TYPING),
        tap(({ searchTerm, categoryId, labelIds }) =>
          trackDossierSearchInitiate(searchTerm, categoryId, labelIds.length),
        ),
      ),
    { dispatch: false },
  );

  readonly trackFiltered$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DossierActions.filterApplied, DossierActions.categoryCleared),
        map(({ type }) => ({ isCleared: type === DossierActions.categoryCleared.type, ...this.filter() })),
        filter(
          ({ isCleared, searchTerm, categoryId, labelIds }) =>
            isCleared || Boolean(searchTerm ?? categoryId) || labelIds.length > 0,
        ),
        tap(({ searchTerm, categoryId, labelIds }) =>
          trackDossierSearchInitiate(searchTerm, categoryId, labelIds.length),
        ),
      ),
    { dispatch: false },
  );

  /** Tells of the labels alone. */
  readonly trackLabelCleared$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DossierActions.labelCleared),
        map(() => this.filter()),
        tap(({ searchTerm, labelIds }) => trackDossierSearchInitiate(searchTerm, null, labelIds.length)),
      ),
    { dispatch: false },
  );
}

const toBusinessObjects = ({ id, type }: { id?: string; type: DossierItemType }) =>
  id ? [{ entity_id: id, entity_type: dossierItemEntityTypes[type] }] : undefined;
