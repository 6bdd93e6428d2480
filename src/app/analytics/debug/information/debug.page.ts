/*
 * Gathers diagnostic facts from the store, the analytics services and the device and shapes them
 * into text for display. Store values arrive as signals, one-time answers go through later, and
 * the Snowplow ids are polled, since nothing announces their changes. Several computed values join
 * their lines with line breaks, which DebugValueComponent keeps. The methods at the end trigger
 * effects by hand: a subscription, a logged error and a guest user.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { AirshipService, defaultSubscriptionLists } from '@vylo/analytics/public/airship.service';
import { DebugService } from '@vylo/analytics/public/debug.service';
import {
  defaultPushNotificationStatus,
  selectPermissionStatus,
} from '@vylo/analytics/public/push-notification.store';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { DeviceInfoService } from '@vylo/core/device/device-info.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { NativeScreenService } from '@vylo/core/device/native-screen.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { environment } from '@vylo/core/settings/environment';
import { LegacyGuestActions, selectGuestSession } from '@vylo/identity/public/legacy-guest.store';
import { selectAuth0User, selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { EMPTY, from, timer } from 'rxjs';
import { catchError, map } from 'rxjs/operators';
import { DebugActionsComponent } from './debug-actions.component';
import { DebugValueComponent } from './debug-value.component';

/** What the phone refuses to tell stays unknown. */
const later = <T>(answer: Promise<T>) => toSignal(from(answer).pipe(catchError(() => EMPTY)));

/**
 * Only undefined gives N/A, so a zoom of 0 would read 0 %. A factor of 1.3 becomes 130 %.
 */
const inPercent = (zoom: number | undefined) => (zoom === undefined ? 'N/A' : `${Math.round(zoom * 100)} %`);

/** What the app knows about itself, its user and the phone. */
@Component({
  selector: 'vylo-debug',
  imports: [
    ButtonComponent,
    CardComponent,
    DebugActionsComponent,
    DebugValueComponent,
    IonContent,
    ListItemComponent,
    PageToolbarComponent,
    RouterLink,
    ToggleComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug.page.html',
})
export class DebugPage {
  /**
   * Has to stand above airshipId and channelId: fields are initialised from top to bottom, and
   * those two use it at once.
   */
  private readonly airship = inject(AirshipService);
  private readonly notify = inject(NotifyService);
  private readonly snowplow = inject(SnowPlowService);
  private readonly store = inject(Store);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly identity = this.store.selectSignal(selectAuth0User);
  private readonly permissions = this.store.selectSignal(selectPermissionStatus);
  private readonly textZooms = later(inject(NativeScreenService).textZooms());
  private readonly device = later(inject(DeviceInfoService).read());
  private readonly isPhone = inject(PLATFORM) !== 'web';

  protected readonly debug = inject(DebugService);
  protected readonly apiUrl = environment.apiUrl;
  protected readonly airshipId = later(this.airship.getNamedUser());
  protected readonly channelId = later(this.airship.getChannelId());
  protected readonly appInfo = later(inject(NativeAppService).info());
  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly guest = this.store.selectSignal(selectGuestSession);

  /** No browser ever tells one. */
  protected readonly pushStatus = computed(() => {
    // Compares by reference: as long as the store holds the very default object, nothing has been
    // reported and the result is undefined. Any other object is listed with one name and value per
    // line, even if its values equal the defaults.
    const status = this.permissions();
    if (status === defaultPushNotificationStatus) return undefined;
    return Object.entries(status)
      .map(([name, value]) => `${name}: ${value}`)
      .join('\n');
  });
  protected readonly session = computed(
    () => `isAuthenticated: ${this.isLoggedIn() ? 'yes' : 'no'}\nSub: ${this.identity()?.sub ?? 'N/A'}`,
  );
  /**
   * Reads N/A for both until the zooms are known, then recomputes by itself.
   */
  protected readonly fontSizes = computed(() => {
    const zooms = this.textZooms();
    return `System: ${inPercent(zooms?.system)}\nApp: ${inPercent(zooms?.app)}`;
  });
  /**
   * On the web the device's answer is left out, even if it names a version.
   */
  protected readonly webView = computed(() => (this.isPhone ? this.device()?.webViewVersion : undefined));

  /** Nobody tells when they become known, or are forgotten. */
  protected readonly snowplowIds = toSignal(
    timer(0, 1000).pipe(
      map(() => {
        const [device, user] = [this.snowplow.getDomainUserId(), this.snowplow.getUserId()];
        return `domain_userid: ${device ?? 'N/A'}\nclient_user_id: ${user ?? 'N/A'}`;
      }),
    ),
  );

  protected subscribeDefaultLists(): void {
    void this.airship.subscribeToLists(defaultSubscriptionLists);
  }

  protected triggerError(): void {
    // Goes through the logger instead of being thrown, so the method carries on to the
    // notification, which does not wait for the error to arrive anywhere.
    logger.error('debug log error message', new Error('debug error'));
    void this.notify.notifySuccess('DEBUG: error sent');
  }

  protected createGuestUser(): void {
    this.store.dispatch(LegacyGuestActions.createGuestUserClicked());
  }
}
