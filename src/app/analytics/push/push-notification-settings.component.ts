/*
 * Shows a dialog that explains how to allow push messages and, outside the browser, offers a
 * button to the phone's notification settings. It watches the permission in the store and closes
 * itself once that is granted, so a user who comes back from the settings need not close it.
 */
import { ChangeDetectionStrategy, Component, effect, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { selectPermissionGranted } from '@vylo/analytics/public/push-notification.store';
import { PhoneSettingsService } from '@vylo/core/device/phone-settings.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';

/** The user refused messages once: only the phone's own settings can allow them again. */
@Component({
  selector: 'vylo-push-notification-settings',
  imports: [ButtonComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().common.messages.pushNotifications" (closeClick)="dismiss()" />
    <p>{{ texts().common.modal.pushSettings.text }}</p>
    @if (hasSettings) {
      <vylo-button [buttonText]="texts().common.actions.goSettings" (buttonClick)="openSettings()" />
    }
  `,
  host: { class: 'dialog stack' },
})
export class PushNotificationSettingsComponent {
  /**
   * Dismissing goes by this id, so whoever opens the dialog has to use the same one.
   */
  static readonly MODAL_ID = 'modal_push_notification_settings';

  private readonly modals = inject(ModalService);
  private readonly settings = inject(PhoneSettingsService);
  private readonly isGranted = inject(Store).selectSignal(selectPermissionGranted);

  protected readonly texts = injectTexts();
  /** A browser's settings cannot be opened from here. */
  protected readonly hasSettings = inject(PLATFORM) !== 'web';

  constructor() {
    // Runs once at the start and again whenever the permission changes. If it is already granted
    // when the dialog opens, the dialog closes right away.
    effect(() => {
      if (this.isGranted()) this.dismiss();
    });
  }

  protected openSettings(): void {
    // The dialog stays open meanwhile; the effect above closes it.
    void this.settings.open('notifications');
  }

  protected dismiss(): void {
    void this.modals.dismissSilently(PushNotificationSettingsComponent.MODAL_ID);
  }
}
