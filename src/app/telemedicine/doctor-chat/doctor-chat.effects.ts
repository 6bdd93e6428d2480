import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { go } from '@vylo/core/store/core.actions';
import { selectUrl } from '@vylo/core/store/core.store';
import { exhaustMap, filter, map, takeUntil } from 'rxjs/operators';
import { DoctorChatActions } from '../public/doctor-chat.actions';
import { DoctorChatService } from '../public/doctor-chat.service';

@Injectable()
export class DoctorChatEffects {
  private readonly actions$ = inject(Actions);
  private readonly doctorChatService = inject(DoctorChatService);
  private readonly url = inject(Store).selectSignal(selectUrl);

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
      filter(() => this.url().startsWith('/doctor-chat/start')),
      map(({ type }) => {
        const isRegistered = type === DoctorChatActions.createAbiUserSucceeded.type;
        return go({ path: [isRegistered ? '/doctor-chat/widget' : '/doctor-chat/error'] });
      }),
    ),
  );
}
