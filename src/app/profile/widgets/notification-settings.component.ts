import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { Store } from '@ngrx/store';
import {
  PushNotificationActions,
  selectIsPushPossible,
  selectPushEnabled,
} from '@vylo/analytics/public/push-notification.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { selectProfile } from '../public/profile.selectors';
import { selectEmailChannelId } from '../public/profile.store';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';

/** Switches for push notifications and e-mails. They follow what the phone and the backend say: both may refuse. */
@Component({
  selector: 'vylo-notification-settings',
  imports: [IonSkeletonText, ToggleComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './notification-settings.component.html',
  styleUrl: './notification-settings.component.scss',
})
export class NotificationSettingsComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  readonly showEmail = input(true, { transform: booleanAttribute });
  readonly showEmailEdit = input(false, { transform: booleanAttribute });
  readonly showPush = input(true, { transform: booleanAttribute });
  readonly showPushEdit = input(false, { transform: booleanAttribute });

  protected readonly isPushPossible = this.store.selectSignal(selectIsPushPossible);
  protected readonly isPushEnabled = this.store.selectSignal(selectPushEnabled);
  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly channelId = this.store.selectSignal(selectEmailChannelId);

  protected togglePush(): void {
    this.store.dispatch(PushNotificationActions.pushNotificationsToggled({ enabled: !this.isPushEnabled() }));
  }

  protected toggleEmails(on: boolean): void {
    this.store.dispatch(ProfileActions.emailSubscriptionToggled({ on }));
  }

  protected editPush(): void {
    this.store.dispatch(ProfileActions.openPushPreferenceCenter());
  }

  protected editEmails(channelId: string): void {
    this.store.dispatch(ProfileActions.openEmailPreferenceCenter({ channelId }));
  }
}
