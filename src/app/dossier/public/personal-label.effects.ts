import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { askAfter } from '@vylo/core/request/ask-after';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { selectHasInsurer } from '@vylo/profile/public/profile.selectors';
import { concatMap, exhaustMap, filter, map, mergeMap, switchMap } from 'rxjs/operators';
import { MedicalDocumentActions } from './medical-document.actions';
import { PersonalLabelActions } from './personal-label.actions';
import { PersonalLabelService } from './personal-label.service';

/** Every change runs to its end. */
@Injectable()
export class PersonalLabelEffects {
  private readonly actions$ = inject(Actions);
  private readonly labels = inject(PersonalLabelService);
  private readonly store = inject(Store);
  private readonly hasInsurer = this.store.selectSignal(selectHasInsurer);
  private readonly changes$ = this.actions$.pipe(
    ofType(
      PersonalLabelActions.saveNewSucceeded,
      PersonalLabelActions.updateSucceeded,
      PersonalLabelActions.deleteSucceeded,
    ),
  );
  private readonly isPreview = this.store.selectSignal(selectIsPreviewUser);

  readonly loadPersonalLabels$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        LayoutActions.homePageEntered,
        LayoutActions.dossierPageEntered,
        LayoutActions.dossierPageRefreshed,
        PersonalLabelActions.manageLabelModalOpened,
        InsurerSelectActions.onboardingCompleted,
        MedicalDocumentActions.fileTypeSelected,
      ),
      filter(() => this.hasInsurer()),
      switchMap(() =>
        this.labels.getAllLabels(this.isPreview()).pipe(
          askAfter(this.changes$),
          map((personalLabels) => PersonalLabelActions.loadPersonalLabelsSucceeded({ personalLabels })),
          mapErrorToFailure(PersonalLabelActions.loadPersonalLabelsFailed),
        ),
      ),
    ),
  );

  /** Leaving the field twice must not make two labels. */
  readonly createLabel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PersonalLabelActions.saveNewTriggered),
      exhaustMap(({ personalLabel }) =>
        this.labels.createLabel(personalLabel).pipe(
          map((stored) => PersonalLabelActions.saveNewSucceeded({ personalLabel: stored })),
          mapErrorToFailure(PersonalLabelActions.saveNewFailed),
        ),
      ),
    ),
  );

  readonly updateLabel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PersonalLabelActions.updateTriggered),
      concatMap(({ personalLabel }) =>
        this.labels.updateLabel(personalLabel).pipe(
          map(() => PersonalLabelActions.updateSucceeded({ personalLabel })),
          mapErrorToFailure(PersonalLabelActions.updateFailed),
        ),
      ),
    ),
  );

  readonly deleteLabel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PersonalLabelActions.deleteLabelConfirmed),
      mergeMap(({ personalLabelId }) =>
        this.labels.deleteLabel(personalLabelId).pipe(
          map(() => PersonalLabelActions.deleteSucceeded({ personalLabelId })),
          mapErrorToFailure(PersonalLabelActions.deleteFailed),
        ),
      ),
    ),
  );
}
