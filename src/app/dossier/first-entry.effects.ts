import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { injectTexts } from '@vylo/core/texts/texts';
import { DossierService } from './public/dossier.service';
import { PersonalLabelService } from './public/personal-label.service';
import { SharedAuthActions, selectLoginCount } from '@vylo/identity/public/shared-auth.store';
import { EMPTY, forkJoin } from 'rxjs';
import { catchError, filter, switchMap } from 'rxjs/operators';

@Injectable()
export class FirstEntryEffects {
  private readonly actions$ = inject(Actions);
  private readonly dossierService = inject(DossierService);
  private readonly labelService = inject(PersonalLabelService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  /** A new dossier is not empty: its first entry explains it. */
  readonly addEducationDossierItem$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SharedAuthActions.userAuthenticated),
        concatLatestFrom(() => this.store.select(selectLoginCount)),
        filter(([, loginCount]) => loginCount === 1),
        switchMap(() =>
          forkJoin([
            this.dossierService.addEducationDossierItem(),
            this.labelService.createLabel(this.labelService.createEducationDossierItemLabel(this.texts())),
          ]).pipe(
            switchMap(([item, label]) => this.dossierService.assignLabels(item.id, [label])),
            catchError((error: unknown) => {
              logger.error('Adding the first dossier entry failed', error);
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );
}
