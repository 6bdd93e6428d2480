import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { PhoneSettingsService } from '@vylo/core/device/phone-settings.service';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { getBiometricName } from '../lock-screen/biometric-name';
import { BiometricService } from '../lock-screen/biometric.service';

/** Offers, after a login, to unlock the app by finger or face from now on. */
@Component({
  selector: 'vylo-login-faster-setup',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    PageFrameComponent,
    PageResultContentComponent,
    PlaceholderPipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './login-faster-setup.page.html',
  styles: `
    vylo-checkbox {
      align-self: center;
    }
  `,
})
export class LoginFasterSetupPage {
  private readonly store = inject(Store);
  private readonly settings = inject(PhoneSettingsService);

  protected readonly texts = injectTexts();
  protected readonly availability = toSignal(inject(BiometricService).isAvailable());
  protected readonly doNotAskAgain = signal(false);
  protected readonly names = computed(() => ({
    biometricName: getBiometricName(this.availability()?.biometryType ?? 0),
  }));

  protected activate(): void {
    this.store.dispatch(LoginFasterActions.setupBiometricsClicked());
  }

  /** An iPhone has asked by then whether the app may look at the face, and asks no second time. */
  protected openSettings(): void {
    void this.settings.open('screenLock');
  }

  protected skip(): void {
    this.store.dispatch(LoginFasterActions.skipClicked({ doNotAskAgain: this.doNotAskAgain() }));
  }
}
