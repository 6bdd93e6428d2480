import { Capacitor } from '@capacitor/core';

/** What the app runs on. An object, so that a test can pretend to be a phone. */
export const platform = {
  isNative: (): boolean => Capacitor.isNativePlatform(),
  isIos: (): boolean => platform.isNative() && platform.name() === 'ios',
  isAndroid: (): boolean => platform.isNative() && platform.name() === 'android',
  /** "ios", "android" or "web". */
  name: (): string => Capacitor.getPlatform(),
};
