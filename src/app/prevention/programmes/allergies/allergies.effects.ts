import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { map } from 'rxjs/operators';
import { AllergiesActions } from '../../public/allergies.actions';

@Injectable()
export class AllergiesEffects {
  private readonly actions$ = inject(Actions);

  readonly viewEntry$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AllergiesActions.allergyEntryViewed),
      map(({ url }) => inAppBrowserOpen({ url })),
    ),
  );
}
