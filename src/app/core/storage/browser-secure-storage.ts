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

const ended = (transaction: IDBTransaction): Promise<void> =>
  new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('Secure storage gave up'));
  });

let database: Promise<IDBDatabase> | undefined;

async function openIn({ indexedDB }: Window): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, 1);
  request.onupgradeneeded = () => {
    request.result.createObjectStore(VALUES);
    request.result.createObjectStore(KEYS);
  };
  return settled(request);
}

/** What keeps Safari's storage may end while a page is in the background. The page never gets it back, a new frame does. */
async function openInFrame(): Promise<IDBDatabase> {
  const frame = document.createElement('iframe');
  frame.hidden = true;
  await new Promise((resolve) => {
    frame.onload = resolve;
    document.body.append(frame);
  });
  try {
    return await openIn(frame.contentWindow ?? window);
  } catch (error) {
    frame.remove();
    throw error;
  }
}

const open = (): Promise<IDBDatabase> => (database ??= openIn(window).catch(openInFrame));

type Question<T> = (store: IDBObjectStore) => IDBRequest<T>;

/**
 * Ends the transaction without waiting for the answer. Safari freezes a page that is left, and one that was frozen in
 * between would keep the next page waiting for ever.
 */
async function askOnce<T>(name: string, mode: IDBTransactionMode, question: Question<T>): Promise<T> {
  const transaction = (await open()).transaction(name, mode);
  const request = question(transaction.objectStore(name));
  transaction.commit();
  // A full device takes what it gets, and refuses it only at the end.
  const [answer] = await Promise.all([settled(request), mode === 'readwrite' && ended(transaction)]);
  return answer;
}

/** Safari ends the connection of a page in the background, and whoever comes back needs another. */
async function ask<T>(name: string, mode: IDBTransactionMode, question: Question<T>): Promise<T> {
  const used = open();
  return askOnce(name, mode, question).catch(() => {
    // Whoever failed first has opened another already.
    if (database === used) database = undefined;
    return askOnce(name, mode, question);
  });
}

/** Not by its class: one that comes from a frame has that of the frame. */
const isKey = (found: unknown): found is CryptoKey =>
  Object.prototype.toString.call(found) === '[object CryptoKey]';

async function masterKey(): Promise<CryptoKey> {
  const find = () => ask<unknown>(KEYS, 'readonly', (keys) => keys.get(KEY_ID));
  const found = await find();
  if (isKey(found)) return found;
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  try {
    await ask(KEYS, 'readwrite', (keys) => (found ? keys.put(key, KEY_ID) : keys.add(key, KEY_ID)));
    return key;
  } catch (error) {
    // Another tab may have been faster: the first key written stays.
    const existing = await find();
    if (isKey(existing)) return existing;
    throw error;
  }
}

export const browserSecureStorage = {
  async get(name: string) {
    const sealed = await ask<Sealed | undefined>(VALUES, 'readonly', (values) => values.get(name));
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
  async set(name: string, value: string) {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const plain = new TextEncoder().encode(value);
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await masterKey(), plain);
    await ask(VALUES, 'readwrite', (values) => values.put({ iv, data } satisfies Sealed, name));
  },
  async remove(name: string) {
    await ask(VALUES, 'readwrite', (values) => values.delete(name));
  },
  async keys() {
    return (await ask(VALUES, 'readonly', (values) => values.getAllKeys())).map(String);
  },
  async clear() {
    await ask(VALUES, 'readwrite', (values) => values.clear());
  },
};
