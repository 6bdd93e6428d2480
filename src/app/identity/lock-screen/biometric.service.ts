import { Injectable, inject } from '@angular/core';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import {
  type BiometricAvailability,
  BiometryType,
  NativeBiometricsService,
  isUnrecognised,
} from '@vylo/core/device/native-biometrics.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { mockBiometricAvailability } from '@vylo/core/settings/app-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { type Observable, Subject, defer, merge, of } from 'rxjs';
import { shareReplay, startWith, switchMap } from 'rxjs/operators';

const UNAVAILABLE_RESPONSE: BiometricAvailability = { isAvailable: false, biometryType: BiometryType.NONE };

/** Finger and face of whoever holds the phone. A browser can play a phone that knows them. */
@Injectable({ providedIn: 'root' })
export class BiometricService {
  private readonly app = inject(NativeAppService);
  private readonly biometrics = inject(NativeBiometricsService);
  private readonly isPhone = inject(PLATFORM) !== 'web';
  private readonly modals = inject(ModalService);
  private readonly notify = inject(NotifyService);
  private readonly refused$ = new Subject<void>();
  private readonly texts = injectTexts();

  /**
   * Asked again at every return to the app, since the user may have been in the phone's settings, and after a refusal,
   * with which iPhones may have closed the door.
   */
  private readonly nativeAvailability$ = merge(this.app.resumed$, this.refused$).pipe(
    startWith(undefined),
    switchMap(() => this.getNativeIsAvailable()),
    shareReplay(1),
  );

  isAvailable(): Observable<BiometricAvailability> {
    if (this.isPhone) return this.nativeAvailability$;
    return of(
      mockBiometricAvailability
        ? { isAvailable: true, biometryType: BiometryType.FINGERPRINT }
        : UNAVAILABLE_RESPONSE,
    );
  }

  /** Fails when the user cancels or is somebody else. */
  verifyIdentity(): Observable<void> {
    return defer(() => (this.isPhone ? this.askPhone() : this.mockBiometricConfirmation()));
  }

  private async askPhone(): Promise<void> {
    const { auth, common } = this.texts();
    const title = auth.loginFaster.unlockApp;
    const negativeButtonText = common.actions.cancel;
    try {
      await this.biometrics.verifyIdentity({ title, reason: title, negativeButtonText });
      this.notify.end(auth.loginFaster.notRecognised);
    } catch (error) {
      this.refused$.next();
      if (isUnrecognised(error)) void this.notify.notifyError(auth.loginFaster.notRecognised);
      throw error;
    } finally {
      // What was said about the last try.
      this.notify.endReadErrors();
    }
  }

  private async getNativeIsAvailable(): Promise<BiometricAvailability> {
    try {
      return await this.biometrics.availability();
    } catch (error) {
      logger.error('Failed to retrieve biometric availability', error);
      return UNAVAILABLE_RESPONSE;
    }
  }

  /** Above the lock screen, so not by the queue. */
  private async mockBiometricConfirmation(): Promise<void> {
    const { CONFIRM_MODAL_ID, ConfirmModalComponent } =
      await import('@vylo/ui/modals/confirm-modal.component');
    const modal = await this.modals.open({
      id: CONFIRM_MODAL_ID,
      component: ConfirmModalComponent,
      cssClass: 'popup',
      componentProps: {
        title: '(DEBUG) Confirm',
        lead: 'Choose the outcome of the biometric verification.',
        confirm: 'Success',
        cancel: 'Error',
      },
    });
    const { data } = await modal.onDidDismiss<{ confirm?: boolean }>();
    if (!data?.confirm) throw new Error('Biometric verification mock error');
  }
}
