import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectFamilyCarePristine } from '@vylo/profile/public/profile.selectors';
import { filter, map } from 'rxjs/operators';

/** The card that suggests family care, until the user has chosen. */
@Injectable()
export class FamilyCareEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly isUndecided = this.store.selectSignal(selectFamilyCarePristine);

  readonly showFamilyCareCard = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.guidePageEntered, LayoutActions.doctorPageEntered),
      map(() => LayoutActions.familyCareCardToggled({ show: this.isLoggedIn() && this.isUndecided() })),
    ),
  );

  readonly turnOnFamilyCare = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.familyCareTurnedOn),
      map(() =>
        this.isUndecided()
          ? ProfileActions.updatePersonalisation({ personalisation: { familyCare: true }, showToast: true })
          : go({ path: ['/auth/profile/settings'] }),
      ),
    ),
  );

  readonly closeFamilyCareCard = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.familyCareCardClosed),
      map(() => LayoutActions.familyCareCardToggled({ show: false })),
    ),
  );

  readonly disableFamilyCare = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.familyCareCardClosed),
      filter(() => this.isUndecided()),
      map(() =>
        ProfileActions.updatePersonalisation({ personalisation: { familyCare: false }, showToast: false }),
      ),
    ),
  );
}
