import type { Page } from '@playwright/test';

interface Phone {
  /** Raises an event of the phone, such as "pause". */
  tellApp(event: string, data?: object): Promise<void>;
  /** The address that the app shows in its browser window. */
  openedPage(): Promise<string>;
  /** Ends the app and starts it again, as the phone does when a link is tapped. */
  restartApp(link?: string): Promise<void>;
  /** Whose finger is on the reader from now on. */
  holdFinger(whose: 'user' | 'stranger'): Promise<void>;
}

/**
 * Lets the app believe that it runs on a phone. Plugins that know a browser play their part there; for the
 * others this answers as a phone would.
 */
export async function pretendPhone(page: Page, name: 'ios' | 'android', version: string): Promise<Phone> {
  await page.addInitScript(playPhone, { name, version });
  const remember = (key: string, value: string) =>
    page.evaluate(([key = '', value = '']) => localStorage.setItem(key, value), [key, value]);
  return {
    tellApp: (event, detail = {}) =>
      page.evaluate(
        ([type, detail]) => void window.dispatchEvent(new CustomEvent(`phone:${type}`, { detail })),
        [event, detail] as const,
      ),
    openedPage: async () => {
      const opened = await page.waitForFunction(() => localStorage.getItem('phone:opened'));
      await page.evaluate(() => localStorage.removeItem('phone:opened'));
      return (await opened.jsonValue()) ?? '';
    },
    restartApp: async (link = '') => {
      await remember('phone:launch-url', link);
      await page.evaluate(() => sessionStorage.clear());
      await page.goto('/');
    },
    holdFinger: (whose) => remember('phone:finger', whose),
  };
}

/** Runs inside the page, before the app. What the phone itself remembers lies in the browser's local storage. */
function playPhone({ name, version }: { name: string; version: string }): void {
  type Answers = Record<string, (options: Record<string, string>) => unknown>;
  const nothing = () => ({});
  const memory = localStorage;
  const keysWith = (prefix = '') => Object.keys(memory).filter((key) => key.startsWith(prefix));
  const plugins: Record<string, Answers> = {
    App: {
      getInfo: () => ({ version }),
      getLaunchUrl: () => ({ url: memory.getItem('phone:launch-url') || undefined }),
      addListener: nothing,
    },
    AppIcon: { isSupported: () => ({ value: true }), change: nothing, reset: nothing },
    BarcodeScanner: {
      isSupported: () => ({ supported: true }),
      checkPermissions: () => ({ camera: 'granted' }),
      addListener: nothing,
      removeAllListeners: nothing,
      startScan: nothing,
      stopScan: nothing,
    },
    Browser: {
      open: ({ url = '' }) => memory.setItem('phone:opened', url),
      close: nothing,
      addListener: nothing,
    },
    Filesystem: { mkdir: nothing, rmdir: nothing },
    Keyboard: { addListener: nothing },
    NativeBiometric: {
      isAvailable: () => ({
        isAvailable: memory.getItem('phone:finger') !== null,
        biometryType: 1,
        deviceIsSecure: true,
      }),
      verifyIdentity: () => {
        if (memory.getItem('phone:finger') !== 'user') throw new Error('Authentication failed');
      },
    },
    SecureStorage: {
      internalGetItem: ({ prefixedKey = '' }) => ({ data: memory.getItem(prefixedKey) }),
      internalSetItem: ({ prefixedKey = '', data = '' }) => memory.setItem(prefixedKey, data),
      internalRemoveItem: ({ prefixedKey = '' }) => memory.removeItem(prefixedKey),
      getPrefixedKeys: ({ prefix }) => ({ keys: keysWith(prefix) }),
      clearItemsWithPrefix: ({ prefix }) => keysWith(prefix).forEach((key) => memory.removeItem(key)),
    },
    SplashScreen: { hide: nothing },
    StatusBar: { getInfo: () => ({ style: 'DEFAULT' }), setStyle: nothing, setBackgroundColor: nothing },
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
      nativePromise: async (plugin: string, method: string, options: Record<string, string>) =>
        plugins[plugin]?.[method]?.(options),
      nativeCallback: (
        _: string,
        __: string,
        { eventName }: { eventName: string },
        listener: (data: unknown) => void,
      ) => window.addEventListener(`phone:${eventName}`, (event) => listener((event as CustomEvent).detail)),
    },
  });
}
