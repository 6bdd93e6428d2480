import { Injectable, inject } from '@angular/core';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { lastValueFrom } from 'rxjs';

/** Switches push messages on and off, by way of the phone's settings when the user refused them there. */
@Injectable({ providedIn: 'root' })
export class PushNotificationsService {
  private readonly airship = inject(AirshipService);
  private readonly modals = inject(ModalService);

  async togglePushNotifications(enabled: boolean): Promise<void> {
    const { notificationPermissionStatus } = await this.airship.getPushNotificationStatus();
    if (enabled && notificationPermissionStatus === 'denied') await this.openGoToSettingsModal();
    await this.airship.setUserNotificationsEnabled(enabled);
  }

  private async openGoToSettingsModal(): Promise<void> {
    const { PushNotificationSettingsComponent } = await import('./push-notification-settings.component');
    const closed = this.modals.openForResult({
      id: PushNotificationSettingsComponent.MODAL_ID,
      component: PushNotificationSettingsComponent,
      cssClass: 'popup',
      priority: ModalPriority.BLOCKER,
    });
    await lastValueFrom(closed, { defaultValue: undefined });
  }
}
