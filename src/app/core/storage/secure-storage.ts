import { Capacitor } from '@capacitor/core';
import { browserSecureStorage } from './browser-secure-storage';

/** Key-value storage for secrets: the phone's keychain or keystore, or its stand-in in a browser. */
export interface SecureStorage {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
  clear(): Promise<void>;
}

async function phoneStorage(): Promise<SecureStorage> {
  const { SecureStorage: plugin } = await import('@aparajita/capacitor-secure-storage');
  return {
    get: (key) => plugin.getItem(key),
    set: (key, value) => plugin.setItem(key, value),
    remove: (key) => plugin.removeItem(key),
    keys: () => plugin.keys(),
    clear: () => plugin.clear(),
  };
}

let storage: Promise<SecureStorage> | undefined;

export const secureStorage = (): Promise<SecureStorage> =>
  (storage ??= Capacitor.isNativePlatform() ? phoneStorage() : Promise.resolve(browserSecureStorage));
