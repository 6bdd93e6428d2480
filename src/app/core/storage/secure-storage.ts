import { InjectionToken, inject } from '@angular/core';
import { PLATFORM } from '@vylo/core/device/platform';
import { browserSecureStorage } from './browser-secure-storage';
import { phoneSecureStorage } from './phone-secure-storage';

/** Key-value storage for secrets. A missing key reads as null; a read that the device refuses rejects. */
export interface SecureStorage {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
  clear(): Promise<void>;
}

export const SECURE_STORAGE = new InjectionToken<SecureStorage>('secure storage', {
  providedIn: 'root',
  factory: () => (inject(PLATFORM) === 'web' ? browserSecureStorage : phoneSecureStorage),
});
