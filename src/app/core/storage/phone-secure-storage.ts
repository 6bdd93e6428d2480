/** The module, not the plugin in it: a promise would take that for another promise and wait for ever. */
const load = () => import('@aparajita/capacitor-secure-storage');

/** The phone's keychain or keystore. */
export const phoneSecureStorage = {
  get: async (key: string) => (await load()).SecureStorage.getItem(key),
  async set(key: string, value: string) {
    const { KeychainAccess, SecureStorage } = await load();
    // A message may start the app behind a locked iPhone: what can't be read there would count as missing.
    await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlock);
    await SecureStorage.setItem(key, value);
  },
  remove: async (key: string) => (await load()).SecureStorage.removeItem(key),
  keys: async () => (await load()).SecureStorage.keys(),
  clear: async () => (await load()).SecureStorage.clear(),
};
