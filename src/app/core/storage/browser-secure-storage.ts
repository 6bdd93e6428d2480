import type { SecureStorage } from './secure-storage';

/**
 * Secrets in a browser build: encrypted with a key that lies in IndexedDB and cannot be exported,
 * so that nothing readable is left in the profile folder.
 */
const DATABASE = 'vylo-secure';
const VALUES = 'values';
const KEYS = 'keys';
const KEY_ID = 'master';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const settled = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('Secure storage failed'));
  });

let database: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  database ??= (() => {
    const request = indexedDB.open(DATABASE, 1);
    request.onupgradeneeded = () => {
      request.result.createObjectStore(VALUES);
      request.result.createObjectStore(KEYS);
    };
    return settled(request);
  })();
  database.catch(() => (database = undefined));
  return database;
}

async function store(name: string, mode: IDBTransactionMode): Promise<IDBObjectStore> {
  return (await open()).transaction(name, mode).objectStore(name);
}

async function masterKey(): Promise<CryptoKey> {
  const found: unknown = await settled((await store(KEYS, 'readonly')).get(KEY_ID));
  if (found instanceof CryptoKey) return found;
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another tab may have been faster: the first key written stays.
  const keys = await store(KEYS, 'readwrite');
  const existing: unknown = await settled(keys.get(KEY_ID));
  if (existing instanceof CryptoKey) return existing;
  await settled(keys.put(key, KEY_ID));
  return key;
}

export const browserSecureStorage: SecureStorage = {
  async get(name) {
    const sealed = (await settled((await store(VALUES, 'readonly')).get(name))) as Sealed | undefined;
    if (!sealed) return null;
    const key = await masterKey();
    try {
      const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, key, sealed.data);
      return new TextDecoder().decode(plain);
    } catch {
      // Damaged, or sealed with a key that is gone: nobody will ever read it again.
      return null;
    }
  },
  async set(name, value) {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const plain = new TextEncoder().encode(value);
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await masterKey(), plain);
    await settled((await store(VALUES, 'readwrite')).put({ iv, data } satisfies Sealed, name));
  },
  async remove(name) {
    await settled((await store(VALUES, 'readwrite')).delete(name));
  },
  async keys() {
    return (await settled((await store(VALUES, 'readonly')).getAllKeys())).map(String);
  },
  async clear() {
    await settled((await store(VALUES, 'readwrite')).clear());
  },
};
