import type { ICache } from '@auth0/auth0-spa-js';
import type { SecureStorage } from '@vylo/core/storage/secure-storage';

/** How the identity client's key for the user's claims ends. */
const USER_KEY = '@@user@@';

interface UserEntry {
  decodedToken?: { claims?: { sub?: string } };
}

/** Where the identity client keeps the tokens of one session. */
export class SecureAuthCache implements ICache {
  private readonly values = new Map<string, unknown>();
  private isClosed = false;
  /** A full phone takes nothing. Then the tokens last as long as this page. */
  private isKept = true;
  /** Until the storage has held this session, its absence there tells of no logout. */
  private wasStored = false;

  constructor(private readonly storage: SecureStorage) {}

  /**
   * A refresh token is good for one exchange, and another tab of the same user may have made it: what is stored counts.
   * What cannot be read and is not known counts as absent: the user logs in again.
   */
  async get<T>(key: string): Promise<T | undefined> {
    // The client would take somebody who has logged in since for another user, and remove their tokens.
    if (this.isClosed) return undefined;
    const known = this.values.get(key) as T | undefined;
    const isUser = key.endsWith(USER_KEY);
    try {
      if (known !== undefined && (isUser || !this.isKept || !(await this.isStillStored()))) return known;
      const text = await this.storage.get(key);
      if (text === null) return known;
      const value = JSON.parse(text) as T;
      this.values.set(key, value);
      this.wasStored ||= isUser;
      return value;
    } catch {
      return known;
    }
  }

  async set(key: string, value: unknown): Promise<void> {
    if (this.isClosed) return;
    try {
      if (!(await this.isStillStored())) return;
      await this.storage.set(key, JSON.stringify(value));
      this.isKept = true;
      this.wasStored ||= key.endsWith(USER_KEY);
    } catch {
      this.isKept = false;
    }
    if (this.isClosed) await this.storage.remove(key);
    else this.values.set(key, value);
  }

  async remove(key: string): Promise<void> {
    await this.storage.remove(key);
    this.values.delete(key);
  }

  /** The identity client asks at each renewal, when the former refresh token is already spent, and at a logout. */
  async allKeys(): Promise<string[]> {
    try {
      return await this.storage.keys();
    } catch (error) {
      // What stays after a logout must not count as removed.
      if (this.isClosed) throw error;
      return [...this.values.keys()];
    }
  }

  /** Another tab may have logged out meanwhile, or logged in somebody else: then these tokens end with this tab. */
  async isStillStored(): Promise<boolean> {
    const [key, known] = [...this.values].find(([name]) => name.endsWith(USER_KEY)) ?? [];
    if (!key) return true;
    const stored = await this.storage.get(key);
    if (stored === null) return !this.wasStored;
    return accountOf(JSON.parse(stored)) === accountOf(known);
  }

  /** The session is over: tokens that are still on their way are not kept. */
  close(): void {
    this.isClosed = true;
    this.values.clear();
  }
}

const accountOf = (entry: unknown) => (entry as UserEntry).decodedToken?.claims?.sub;
