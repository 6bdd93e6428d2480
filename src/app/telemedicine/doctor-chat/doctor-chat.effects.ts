import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { go } from '@vylo/core/store/core.actions';
import { exhaustMap, filter, map, takeUntil } from 'rxjs/operators';
import { DoctorChatActions } from '../public/doctor-chat.actions';
import { DoctorChatService } from '../public/doctor-chat.service';

@Injectable()
export class DoctorChatEffects {
  private readonly actions$ = inject(Actions);
  private readonly doctorChatService = inject(DoctorChatService);
  private readonly isShown = injectIsShown();

  readonly createAbiUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorChatActions.createAbiUserStarted),
      exhaustMap(() =>
        this.doctorChatService.createAbiUser().pipe(
          map(() => DoctorChatActions.createAbiUserSucceeded()),
          mapErrorToFailure(DoctorChatActions.createAbiUserFailed),
          // Whoever comes back to the start has to tap again.
          takeUntil(this.actions$.pipe(ofType(DoctorChatActions.startPageEntered))),
        ),
      ),
    ),
  );

  /** Who has gone elsewhere meanwhile stays there. */
  readonly goOn$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorChatActions.createAbiUserSucceeded, DoctorChatActions.createAbiUserFailed),
      filter(() => this.isShown('/doctor-chat/start')),
      map(({ type }) => {
        const isRegistered = type === DoctorChatActions.createAbiUserSucceeded.type;
        return go({ path: [isRegistered ? '/doctor-chat/widget' : '/doctor-chat/error'] });
      }),
    ),
  );
}
