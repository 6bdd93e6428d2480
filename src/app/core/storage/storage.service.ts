import { Injectable } from '@angular/core';
import { Preferences } from '@capacitor/preferences';
import { logger } from '@vylo/core/logger/logger';
import { type Observable, defer, of } from 'rxjs';
import { catchError, map } from 'rxjs/operators';
import { secureStorage } from './secure-storage';
import { StorageKey } from './storage-key';

type StoredValue = string | boolean | null;

const WORDS: Record<string, boolean | null> = { true: true, false: false, null: null };

function fromText(text: string): StoredValue {
  return text in WORDS ? (WORDS[text] ?? null) : text;
}

/** The app's one door to what outlives it on the device. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  set(key: StorageKey, value: unknown): Promise<void> {
    return Preferences.set({ key, value: String(value) });
  }

  async get<T = undefined>(key: StorageKey, fallback?: T): Promise<StoredValue | T> {
    const { value } = await Preferences.get({ key });
    return value ? fromText(value) : (fallback as T);
  }

  setJSON(key: StorageKey, value: unknown): Promise<void> {
    return Preferences.set({ key, value: JSON.stringify(value) });
  }

  /** Rejects when the stored text is no JSON. */
  async getJSON(key: StorageKey): Promise<unknown> {
    const { value } = await Preferences.get({ key });
    return value === null ? null : JSON.parse(value);
  }

  async getSecure<T = null>(key: string, fallback: T | null = null): Promise<StoredValue | T> {
    try {
      const value = await (await secureStorage()).get(key);
      return value === null ? fallback : fromText(value);
    } catch {
      return fallback;
    }
  }

  async setSecure(key: string, value: unknown): Promise<{ value: boolean }> {
    try {
      await (await secureStorage()).set(key, String(value));
      return { value: true };
    } catch (error) {
      logger.error(`Secure write of ${key} failed`, error);
      return { value: false };
    }
  }

  async removeSecure(key: string): Promise<void> {
    await (await secureStorage()).remove(key);
  }

  async getSecureJSON(key: string): Promise<unknown> {
    try {
      const value = await (await secureStorage()).get(key);
      return value === null ? null : JSON.parse(value);
    } catch {
      return null;
    }
  }

  setSecureJSON(key: string, value: unknown): Promise<{ value: boolean }> {
    return this.setSecure(key, JSON.stringify(value));
  }

  /** A keychain outlives the app: what a former installation left there is removed before anybody reads it. */
  clearOnFirstAppOpen(): Observable<null> {
    return defer(async () => {
      if (await this.get(StorageKey.APP_ALREADY_OPENED)) return;
      await (await secureStorage()).clear();
      await this.set(StorageKey.APP_ALREADY_OPENED, true);
    }).pipe(
      map(() => null),
      catchError(() => of(null)),
    );
  }

  /** Tries both stores, also when the first refuses. */
  async clear(): Promise<void> {
    const outcomes = await Promise.allSettled([
      Preferences.clear(),
      secureStorage().then((store) => store.clear()),
    ]);
    const failed = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failed) throw failed.reason;
  }
}
