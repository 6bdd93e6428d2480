import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { PhoneSettingsService } from '@vylo/core/device/phone-settings.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from './modal-header.component';

/** What the user wanted to use when the phone said no. */
export type MissingPermission = 'CAMERA' | 'SCAN' | 'IMAGE' | 'LOCATION';

const TEXTS = {
  CAMERA: 'cameraSettings',
  SCAN: 'cameraSettings',
  IMAGE: 'photosSettings',
  LOCATION: 'locationSettings',
} as const satisfies Record<MissingPermission, keyof Translations['common']['modal']>;

/** The user refused once: only the phone's own settings can allow it again. */
@Component({
  selector: 'vylo-permission-settings-popup',
  imports: [ButtonComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="message().title" (closeClick)="close()" />
    <p>{{ message().text }}</p>
    @if (hasSettings) {
      <vylo-button [buttonText]="texts().common.actions.goSettings" (buttonClick)="openSettings()" />
    }
  `,
  host: { class: 'dialog stack' },
})
export class PermissionSettingsPopupComponent {
  private readonly modals = inject(ModalService);
  private readonly settings = inject(PhoneSettingsService);

  protected readonly texts = injectTexts();
  /** A browser's settings cannot be opened from here. */
  protected readonly hasSettings = inject(PLATFORM) !== 'web';

  readonly type = input.required<MissingPermission>();

  protected readonly message = computed(() => this.texts().common.modal[TEXTS[this.type()]]);

  protected openSettings(): void {
    void this.settings.open('app');
    this.close();
  }

  protected close(): void {
    void this.modals.dismiss();
  }
}
