/*
 * Connects push messages with the store. One effect passes the user's switch on to
 * PushNotificationsService and dispatches nothing; the other turns a tapped message into a
 * navigation action. The constructor registers the Airship listeners.
 */
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { PushNotificationActions } from '@vylo/analytics/public/push-notification.store';
import { logger } from '@vylo/core/logger/logger';
import { forwardAfterOnboardingOrLogin } from '@vylo/core/store/core.actions';
import { RedirectKey } from '@vylo/core/store/redirects';
import { parseInternalLink } from '@vylo/core/texts/string-utils';
import { EMPTY, from } from 'rxjs';
import { catchError, exhaustMap, map } from 'rxjs/operators';
import { PushNotificationsService } from './push-notifications.service';

@Injectable()
export class PushNotificationEffects {
  private readonly actions$ = inject(Actions);
  private readonly pushNotifications = inject(PushNotificationsService);

  constructor() {
    // The native side keeps a tap that opened the app until somebody listens.
    inject(AirshipService).registerListeners();
  }

  /**
   * While one change is still running, exhaustMap ignores further toggles instead of queueing
   * them.
   */
  readonly requestPushPermission$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(PushNotificationActions.pushNotificationsToggled),
        exhaustMap(({ enabled }) =>
          from(this.pushNotifications.togglePushNotifications(enabled)).pipe(
            catchError((error: unknown) => {
              logger.error('Failed to toggle push notification setting', error);
              // Caught inside the inner stream, so a failure ends only this attempt and the effect
              // goes on listening for the next toggle.
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );

  /** A tapped message leads to its page, at once or after what has to come first. */
  readonly pushNotificationsActionPerformed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PushNotificationActions.actionPerformed),
      map(({ notification: { url } }) => {
        // Links may come without a leading slash: doctor/list is read as /doctor/list. The query
        // is kept apart from the path, because the router would otherwise escape the question mark
        // as part of a segment.
        const { baseUrl, queryParams } = parseInternalLink(url.startsWith('/') ? url : `/${url}`);
        const route = { path: [baseUrl], query: queryParams };
        return forwardAfterOnboardingOrLogin({ key: RedirectKey.PUSH_NOTIFICATION, route });
      }),
    ),
  );
}
