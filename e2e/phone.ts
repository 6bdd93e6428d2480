import type { Page } from '@playwright/test';

/**
 * Lets the app believe that it runs on a phone. Plugins that know a browser play their part there; for the
 * others this answers as a phone would. `tellApp` raises an event of the phone, such as "pause".
 */
export async function pretendPhone(
  page: Page,
  name: 'ios' | 'android',
  version: string,
): Promise<{ tellApp(event: string): Promise<void> }> {
  await page.addInitScript(playPhone, { name, version });
  return {
    tellApp: (event) => page.evaluate((type) => void window.dispatchEvent(new Event(type)), `phone:${event}`),
  };
}

/** Runs inside the page, before the app. */
function playPhone({ name, version }: { name: string; version: string }): void {
  type Answers = Record<string, (options: Record<string, string>) => unknown>;
  const nothing = () => ({});
  const keychain = sessionStorage;
  const plugins: Record<string, Answers> = {
    App: { getInfo: () => ({ version }), getLaunchUrl: nothing, addListener: nothing },
    AppIcon: { isSupported: () => ({ value: true }), change: nothing, reset: nothing },
    Filesystem: { mkdir: nothing, rmdir: nothing },
    Keyboard: { addListener: nothing },
    NativeBiometric: { isAvailable: () => ({ isAvailable: false, deviceIsSecure: true }) },
    SecureStorage: {
      internalGetItem: ({ prefixedKey = '' }) => ({ data: keychain.getItem(prefixedKey) }),
      internalSetItem: ({ prefixedKey = '', data = '' }) => keychain.setItem(prefixedKey, data),
      internalRemoveItem: ({ prefixedKey = '' }) => keychain.removeItem(prefixedKey),
      getPrefixedKeys: () => ({ keys: Object.keys(keychain) }),
      clearItemsWithPrefix: () => keychain.clear(),
    },
    SplashScreen: { hide: nothing },
    StatusBar: { setStyle: nothing, setBackgroundColor: nothing },
    TextZoom: { set: nothing },
  };
  const headerOf = ([plugin, answers]: [string, Answers]) => ({
    name: plugin,
    methods: Object.keys(answers).map((method) => ({
      name: method,
      rtype: method === 'addListener' ? 'callback' : 'promise',
    })),
  });
  Object.assign(window, {
    CapacitorCustomPlatform: { name },
    Capacitor: {
      PluginHeaders: Object.entries(plugins).map(headerOf),
      nativePromise: (plugin: string, method: string, options: Record<string, string>) =>
        Promise.resolve(plugins[plugin]?.[method]?.(options)),
      nativeCallback: (_: string, __: string, { eventName }: { eventName: string }, listener: () => void) =>
        window.addEventListener(`phone:${eventName}`, listener),
    },
  });
}
