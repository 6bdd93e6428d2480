import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { PushNotificationActions, selectPushEnabled } from '@vylo/analytics/public/push-notification.store';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { AllowNotificationsActions } from '@vylo/onboarding/public/allow-notifications.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectEmailsAccepted } from '@vylo/profile/public/profile.selectors';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { concatMap, filter, map, switchMap } from 'rxjs/operators';

/** What follows when the user says whether the app may send notifications and e-mails. */
@Injectable()
export class AllowNotificationsEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(VyloPlusModalService);
  private readonly notify = inject(NotifyService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly acceptsEmails = this.store.selectSignal(selectEmailsAccepted);
  private readonly isPushEnabled = this.store.selectSignal(selectPushEnabled);
  private readonly texts = injectTexts();

  readonly setNotificationSettingsConfirmedFromCache$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appCacheLoaded),
      map(({ isNotificationSettingsConfirmed: notificationSettingsConfirmed }) =>
        AllowNotificationsActions.notificationSettingsConfirmedLoadedFromCache({
          notificationSettingsConfirmed,
        }),
      ),
    ),
  );

  readonly openAllowNotificationsAction$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AllowNotificationsActions.allowNotificationsEyeCatcherClicked),
        switchMap(() =>
          this.modals.openVyloPlusModal({ vyloPlusActions: [VyloPlusActionType.ALLOW_NOTIFICATIONS] }),
        ),
      ),
    { dispatch: false },
  );

  readonly saveInStorage$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AllowNotificationsActions.allowNotificationSettingsConfirmed),
        concatMap(() => this.remember()),
      ),
    { dispatch: false },
  );

  readonly handleEmailsAllowedChange$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AllowNotificationsActions.allowNotificationSettingsConfirmed),
      filter(({ emailsAllowed }) => this.isLoggedIn() && emailsAllowed !== this.acceptsEmails()),
      map(({ emailsAllowed }) => ProfileActions.emailSubscriptionToggled({ on: emailsAllowed })),
    ),
  );

  readonly handlePushPermissionStateChange$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AllowNotificationsActions.allowNotificationSettingsConfirmed),
      filter(({ pushPermissionAllowed }) => pushPermissionAllowed && !this.isPushEnabled()),
      map(() => PushNotificationActions.pushNotificationsToggled({ enabled: true })),
    ),
  );

  private async remember(): Promise<void> {
    try {
      await this.storage.setJSON(StorageKey.NOTIFICATIONS_SETTINGS_CONFIRMED, true);
    } catch (error) {
      logger.error('Could not set notification settings to confirmed in storage', error);
      void this.notify.notifyError(this.texts().common.error.actionFailed);
    }
  }
}
