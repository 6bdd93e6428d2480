import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { ProfileActions } from './public/profile.actions';
import { selectLanguage } from './public/profile.selectors';
import { ProfileService } from './public/profile.service';
import { EMPTY, type Observable, defer } from 'rxjs';
import { catchError, map, switchMap, tap } from 'rxjs/operators';

/** How the app reaches the user, and how the user reaches those behind it. */
@Injectable()
export class ContactEffects {
  private readonly actions$ = inject(Actions);
  private readonly airship = inject(AirshipService);
  private readonly browser = inject(InAppBrowserService);
  private readonly notify = inject(NotifyService);
  private readonly profile = inject(ProfileService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly changeEmailSubscription$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.emailSubscriptionToggled),
      switchMap(({ on }) =>
        (on ? this.enableEmails() : this.disableEmails()).pipe(
          mapErrorToAction(() => ProfileActions.emailSubscriptionFailed({ previousState: !on })),
        ),
      ),
    ),
  );

  readonly notifyEmailFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.emailSubscriptionFailed),
      map(() => notifyError({ message: this.texts().auth.settings.email.notifications.failure })),
    ),
  );

  readonly getEmailChannelId$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.profileSettingsPageEntered, ProfileActions.emailPreferenceCenterClosed),
      switchMap(() =>
        this.profile.getEmailChannelId().pipe(
          map((channelId) => ProfileActions.emailChannelLoaded({ channelId })),
          mapErrorToFailure(ProfileActions.loadEmailChannelIdFailed),
        ),
      ),
    ),
  );

  readonly openEmailPreferenceCenter$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.openEmailPreferenceCenter),
      concatLatestFrom(() => this.store.select(selectLanguage)),
      switchMap(([{ channelId }, language]) =>
        this.openPage(this.airship.getEmailPreferenceCenterUrl(channelId, language)).pipe(
          map(() => ProfileActions.emailPreferenceCenterClosed()),
          mapErrorToFailure(ProfileActions.openPushPreferenceCenterFailed),
        ),
      ),
    ),
  );

  readonly openPushPreferenceCenter$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.openPushPreferenceCenter),
        concatLatestFrom(() => this.store.select(selectLanguage)),
        tap(([, language]) => void this.airship.openPushPreferenceCenter(language)),
      ),
    { dispatch: false },
  );

  readonly loginHelpSupportPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginPageActions.contactSupportClicked),
      map(() => ProfileActions.openSupportPage({ url: this.texts().common.service.url.supportHome })),
    ),
  );

  readonly openSupportPage$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.openSupportPage),
        switchMap(({ url }) => this.openPage(url).pipe(catchError(() => EMPTY))),
      ),
    { dispatch: false },
  );

  private enableEmails(): Observable<Action> {
    return this.profile
      .enableEmailSubscription()
      .pipe(map((channelId) => ProfileActions.enableEmailSubscriptionSucceeded({ channelId })));
  }

  private disableEmails(): Observable<Action> {
    return this.profile
      .disableEmailSubscription()
      .pipe(map(() => ProfileActions.disableEmailSubscriptionSucceeded()));
  }

  /** Emits when the user is back. */
  private openPage(url: string): Observable<unknown> {
    return defer(() => this.browser.open(url)).pipe(
      tap({ error: () => this.notify.notifyError(this.texts().common.error.inAppBrowserLoadError) }),
    );
  }
}
