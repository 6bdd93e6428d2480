import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { LoginFasterActions, selectIsBiometricsEnabled } from '../public/login-faster.store';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { getBiometricName } from '../lock-screen/biometric-name';
import { BiometricService } from '../lock-screen/biometric.service';

/** Unlocking by finger or face. The switch moves once the phone has recognised its user. */
@Component({
  selector: 'vylo-biometrics-switch',
  imports: [NoticeComponent, ToggleComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let security = texts().auth.profile.security;
    @if (availability(); as availability) {
      @if (availability.isAvailable) {
        <vylo-toggle
          [label]="security.title"
          [description]="description()"
          [checked]="isEnabled()"
          (vyloClick)="toggle()"
        />
      } @else {
        <h3>{{ security.title }}</h3>
        <vylo-notice type="warning" [infoText]="security.notAvailable" />
      }
    }
  `,
  host: { class: 'stack' },
})
export class BiometricsSwitchComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isEnabled = this.store.selectSignal(selectIsBiometricsEnabled);
  protected readonly availability = toSignal(inject(BiometricService).isAvailable());
  protected readonly description = computed(() => {
    const biometryType = getBiometricName(this.availability()?.biometryType ?? 0);
    return fillPlaceholders(this.texts().auth.profile.security.text, { biometryType });
  });

  protected toggle(): void {
    this.store.dispatch(
      this.isEnabled()
        ? LoginFasterActions.disableBiometricsClicked()
        : LoginFasterActions.enableBiometricsClicked(),
    );
  }
}
