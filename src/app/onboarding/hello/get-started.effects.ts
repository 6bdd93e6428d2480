import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { goAsRoot } from '@vylo/core/store/core.actions';
import { HelloPageActions } from '@vylo/onboarding/public/insurer-select.actions';
import { map } from 'rxjs/operators';

@Injectable()
export class GetStartedEffects {
  readonly goHome = createEffect(() =>
    inject(Actions).pipe(
      ofType(HelloPageActions.getStartedClicked),
      map(() => goAsRoot({ path: ['/page/home'] })),
    ),
  );
}
