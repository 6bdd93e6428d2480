import { Injectable, inject } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { type Observable, defer, of } from 'rxjs';
import { catchError, map } from 'rxjs/operators';
import { Preferences } from './preferences';
import { SECURE_STORAGE } from './secure-storage';
import { StorageKey } from './storage-key';

type StoredValue = string | boolean | null;

/** Numbers stay text. */
function fromText(text: string): StoredValue {
  switch (text) {
    case 'true':
      return true;
    case 'false':
      return false;
    case 'null':
      return null;
    default:
      return text;
  }
}

/** The app's one door to what outlives it on the device. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  private readonly secure = inject(SECURE_STORAGE);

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

  /** Any failure gives the fallback. */
  async getSecure<T = null>(key: string, fallback: T | null = null): Promise<StoredValue | T> {
    try {
      const text = await this.secure.get(key);
      return text === null ? fallback : fromText(text);
    } catch {
      return fallback;
    }
  }

  async setSecure(key: string, value: unknown): Promise<{ value: boolean }> {
    try {
      await this.secure.set(key, String(value));
      return { value: true };
    } catch (error) {
      logger.error(`Secure write of ${key} failed`, error);
      return { value: false };
    }
  }

  removeSecure(key: string): Promise<void> {
    return this.secure.remove(key).catch(() => this.clearSecretsAtNextStart());
  }

  /** Any failure gives null. Where a missing value would be replaced, use `readSecureJSON`. */
  async getSecureJSON(key: string): Promise<unknown> {
    try {
      return await this.readSecureJSON(key);
    } catch {
      return null;
    }
  }

  setSecureJSON(key: string, value: unknown): Promise<{ value: boolean }> {
    return this.setSecure(key, JSON.stringify(value));
  }

  /**
   * Tells "nothing stored", which gives null, from "could not be read", which rejects.
   * Phones refuse at times, before their first unlock for example: what is stored then must not be overwritten.
   */
  async readSecureJSON(key: string): Promise<unknown> {
    const text = await this.secure.get(key).catch(() => this.secure.get(key));
    try {
      return text === null ? null : JSON.parse(text);
    } catch (error) {
      logger.error(`Secure value of ${key} is damaged`, error);
      return null;
    }
  }

  /** A keychain outlives the app: what a former installation left there is removed before anybody reads it. */
  clearOnFirstAppOpen(): Observable<null> {
    return defer(async () => {
      if (await this.get(StorageKey.APP_ALREADY_OPENED)) return;
      await this.secure.clear();
      await this.set(StorageKey.APP_ALREADY_OPENED, true);
    }).pipe(
      map(() => null),
      catchError(() => of(null)),
    );
  }

  async removePlain(...keys: readonly string[]): Promise<void> {
    await Promise.all(keys.map((key) => Preferences.remove({ key })));
  }

  /** For everything that is not secret, but for these. */
  async clearPlainExcept(kept: readonly string[]): Promise<void> {
    const { keys } = await Preferences.keys();
    await this.removePlain(...keys.filter((key) => !kept.includes(key)));
  }

  /** All secrets, and everything else but for these. Tries both stores, also when the first refuses. */
  async clear(kept: readonly string[] = []): Promise<void> {
    const outcomes = await Promise.allSettled([this.clearPlainExcept(kept), this.secure.clear()]);
    const failed = outcomes.find((outcome) => outcome.status === 'rejected');
    if (!failed) return;
    await this.clearSecretsAtNextStart();
    throw failed.reason;
  }

  /** For secrets that cannot be removed now. */
  async clearSecretsAtNextStart(): Promise<void> {
    // A browser that refuses this as well has kept none.
    await this.removePlain(StorageKey.APP_ALREADY_OPENED).catch(() => undefined);
  }
}
