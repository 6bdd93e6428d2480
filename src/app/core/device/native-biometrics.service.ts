import { Injectable, inject } from '@angular/core';
import { PLATFORM } from './platform';

/** The numbers are the plugin's, which is loaded only when it is asked. */
export const BiometryType = {
  NONE: 0,
  TOUCH_ID: 1,
  FACE_ID: 2,
  FINGERPRINT: 3,
  FACE_AUTHENTICATION: 4,
  IRIS_AUTHENTICATION: 5,
  MULTIPLE: 6,
  DEVICE_CREDENTIAL: 7,
} as const;
export type BiometryType = (typeof BiometryType)[keyof typeof BiometryType];

export interface BiometricAvailability {
  isAvailable: boolean;
  biometryType: BiometryType;
}

/** The plugin's numbers: unclear, too many tries (until the phone is unlocked by code, or for half a minute), no match. */
const UNRECOGNISED: readonly unknown[] = ['0', '2', '4', '10'];

/** The phone has looked. It has not when the user cancels, or when its settings don't allow it. */
export const isUnrecognised = (error: unknown): boolean =>
  UNRECOGNISED.includes((error as { code?: unknown } | undefined)?.code);

/** Fingerprint, face and screen lock of the phone. A browser has none of them. */
@Injectable({ providedIn: 'root' })
export class NativeBiometricsService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  /** Faces that Android calls weak don't count: it would refuse them without a look. */
  async availability(): Promise<BiometricAvailability> {
    if (!this.isNative) return { isAvailable: false, biometryType: BiometryType.NONE };
    const { NativeBiometric } = await import('@capgo/capacitor-native-biometric');
    const { strongBiometryIsAvailable, biometryType } = await NativeBiometric.isAvailable();
    return { isAvailable: strongBiometryIsAvailable, biometryType };
  }

  /** Rejects when the user cancels or is somebody else. Without its texts the phone asks in English. */
  async verifyIdentity(texts: { title: string; reason: string; negativeButtonText: string }): Promise<void> {
    const { NativeBiometric } = await import('@capgo/capacitor-native-biometric');
    await NativeBiometric.verifyIdentity({
      ...texts,
      // Android would give up after the first wet finger.
      maxAttempts: 5,
      // Else Android takes weak faces, too, which a picture may fool. An iPhone doesn't read it.
      allowedBiometryTypes: [BiometryType.FINGERPRINT],
    });
  }

  async hasScreenLock(): Promise<boolean> {
    if (!this.isNative) return false;
    const { NativeBiometric } = await import('@capgo/capacitor-native-biometric');
    return (await NativeBiometric.isAvailable()).deviceIsSecure;
  }
}
