import type { BrowserContext, Page } from '@playwright/test';
import { type Person, logIn } from './world.ts';

export interface Phone {
  /** Raises an event of the phone, such as "pause". */
  tellApp(event: string, data?: object): Promise<void>;
  /** The address that the app shows in its browser window. */
  openedPage(): Promise<string>;
  /** Ends the app and starts it again, as the phone does when a link is tapped. */
  restartApp(link?: string): Promise<void>;
  /** Ends the app behind the camera. The photograph comes with its next start. */
  restartWithPhoto(picture: string): Promise<void>;
  /** Another app hands a file to this one. */
  shareFile(name: string, content: Buffer): Promise<void>;
  /** Whose finger is on the reader from now on. Nobody's counts when the phone's settings don't allow it. */
  holdFinger(whose: 'user' | 'stranger' | 'nobody'): Promise<void>;
}

/**
 * Lets the app believe that it runs on a phone. Plugins that know a browser play their part there; for the
 * others this answers as a phone would.
 */
export async function pretendPhone(page: Page, name: 'ios' | 'android', version: string): Promise<Phone> {
  await page.addInitScript(playPhone, { name, version });
  const remember = (key: string, value: string) =>
    page.evaluate(([key = '', value = '']) => localStorage.setItem(key, value), [key, value]);
  const tellApp = (event: string, detail = {}) =>
    page.evaluate(
      ([type, detail]) => void window.dispatchEvent(new CustomEvent(`phone:${type}`, { detail })),
      [event, detail] as const,
    );
  const restartApp = async (link = '') => {
    await remember('phone:launch-url', link);
    await page.evaluate(() => sessionStorage.clear());
    await page.goto('/');
  };
  return {
    tellApp,
    shareFile: async (name, content) => {
      await remember(`phone:file:${name}`, content.toString('base64'));
      const url = `ch.vylo.app://dossier/share?shareFileUrl=${encodeURIComponent(name)}`;
      await tellApp('appUrlOpen', { url });
    },
    openedPage: async () => {
      const opened = await page.waitForFunction(() => localStorage.getItem('phone:opened'));
      await page.evaluate(() => localStorage.removeItem('phone:opened'));
      return (await opened.jsonValue()) ?? '';
    },
    restartApp,
    restartWithPhoto: async (picture) => {
      await remember('phone:file:photo.png', picture);
      const data = { path: 'photo.png', webPath: `data:image/png;base64,${picture}`, format: 'png' };
      const result = { pluginId: 'Camera', methodName: 'getPhoto', success: true, data };
      await remember('phone:kept:appRestoredResult', JSON.stringify(result));
      await restartApp();
    },
    holdFinger: (whose) => remember('phone:finger', whose),
  };
}

/** What the user does on the identity service's page. Gives the link that leads back into the app. */
export async function logInAt(context: BrowserContext, address: string, person: Person): Promise<string> {
  const loginPage = await context.newPage();
  await loginPage.goto(address);
  const answer = loginPage.waitForResponse((response) => response.status() === 302);
  await logIn(loginPage, person);
  const link = (await answer).headers()['location'] ?? '';
  await loginPage.close();
  return link;
}

/** Runs inside the page, before the app. What the phone itself remembers lies in the browser's local storage. */
function playPhone({ name, version }: { name: string; version: string }): void {
  type Answers = Record<string, (options: Record<string, string>) => unknown>;
  const nothing = () => ({});
  const memory = localStorage;
  const fileAt = (path = '') => {
    const data = memory.getItem(`phone:file:${path}`);
    if (data === null) throw new Error('File does not exist');
    return { data, size: atob(data).length };
  };
  const drawPage = (text: string) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 300, height: 400 });
    canvas.getContext('2d')?.fillText(text, 20, 40);
    return canvas.toDataURL('image/jpeg').split(',')[1];
  };
  const keysWith = (prefix = '') => Object.keys(memory).filter((key) => key.startsWith(prefix));
  const plugins: Record<string, Answers> = {
    App: {
      getInfo: () => ({ version }),
      getLaunchUrl: () => ({ url: memory.getItem('phone:launch-url') || undefined }),
      addListener: nothing,
    },
    AppIcon: {
      isSupported: () => ({ value: true }),
      getName: () => ({ value: null }),
      change: nothing,
      reset: nothing,
    },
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
    Camera: {
      checkPermissions: () => ({ camera: memory.getItem('phone:camera') ?? 'prompt', photos: 'granted' }),
      requestPermissions: () => {
        memory.setItem('phone:camera', 'granted');
        return { camera: 'granted', photos: 'granted' };
      },
    },
    DocumentScanner: {
      scanDocument: () => ({ status: 'success', scannedImages: [drawPage('1'), drawPage('2')] }),
    },
    Filesystem: {
      mkdir: nothing,
      rmdir: nothing,
      readdir: () => ({ files: [] }),
      stat: ({ path }) => fileAt(path),
      readFile: ({ path }) => fileAt(path),
      deleteFile: ({ path }) => memory.removeItem(`phone:file:${path}`),
    },
    Keyboard: { addListener: nothing },
    NativeBiometric: {
      isAvailable: () => ({
        strongBiometryIsAvailable: ['user', 'stranger'].includes(memory.getItem('phone:finger') ?? ''),
        biometryType: 1,
        deviceIsSecure: true,
      }),
      verifyIdentity: () => {
        const finger = memory.getItem('phone:finger');
        if (finger === 'stranger') throw Object.assign(new Error('No match'), { code: '10' });
        if (finger !== 'user') throw new Error('Authentication not available');
      },
    },
    NativeSettings: {
      open: ({ optionIOS = '' }) => {
        memory.setItem('phone:opened', optionIOS);
        return { status: true };
      },
    },
    SecureStorage: {
      internalGetItem: ({ prefixedKey = '' }) => ({ data: memory.getItem(prefixedKey) }),
      internalSetItem: ({ prefixedKey = '', data = '' }) => memory.setItem(prefixedKey, data),
      internalRemoveItem: ({ prefixedKey = '' }) => memory.removeItem(prefixedKey),
      internalGetPrefixedKeys: ({ prefix }) => ({ keys: keysWith(prefix) }),
      internalClearItemsWithPrefix: ({ prefix }) => keysWith(prefix).forEach((key) => memory.removeItem(key)),
    },
    SplashScreen: { hide: nothing },
    StatusBar: {
      getInfo: () => ({ style: 'DEFAULT' }),
      setStyle: nothing,
      setBackgroundColor: nothing,
      setOverlaysWebView: nothing,
    },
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
      ) => {
        window.addEventListener(`phone:${eventName}`, (event) => listener((event as CustomEvent).detail));
        const kept = memory.getItem(`phone:kept:${eventName}`);
        memory.removeItem(`phone:kept:${eventName}`);
        if (kept) listener(JSON.parse(kept));
      },
    },
  });
}
