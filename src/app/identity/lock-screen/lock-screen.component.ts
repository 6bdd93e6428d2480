import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { Store } from '@ngrx/store';
import { PhoneSettingsService } from '@vylo/core/device/phone-settings.service';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { LockScreenActions, selectUnlockRequestState } from '@vylo/identity/public/lock-screen.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { getBiometricName } from './biometric-name';
import { BiometricService } from './biometric.service';

/** Covers the app until whoever holds the phone has proved to be its user. */
@Component({
  selector: 'vylo-lock-screen',
  imports: [
    ButtonComponent,
    EmergencyLineComponent,
    IonContent,
    IonFooter,
    IonHeader,
    PageResultContentComponent,
    PlaceholderPipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './lock-screen.component.html',
  styleUrl: './lock-screen.component.scss',
})
export class LockScreenComponent {
  private readonly store = inject(Store);
  private readonly settings = inject(PhoneSettingsService);
  private readonly unlocking = this.store.selectSignal(selectUnlockRequestState);

  protected readonly texts = injectTexts();
  protected readonly availability = toSignal(inject(BiometricService).isAvailable());
  protected readonly isChecking = computed(() => this.unlocking().loading);
  protected readonly biometricName = computed(() => getBiometricName(this.availability()?.biometryType ?? 0));

  ionViewDidEnter(): void {
    this.store.dispatch(LockScreenActions.lockScreenEntered());
  }

  protected retry(): void {
    this.store.dispatch(LockScreenActions.retryBiometricsLoginClicked());
  }

  /** Where apps are allowed to look at finger and face, and where the phone learns them. */
  protected openSettings(): void {
    void this.settings.open('screenLock');
  }

  protected goToLogin(): void {
    this.store.dispatch(LockScreenActions.sessionVerificationCancelled());
  }
}
