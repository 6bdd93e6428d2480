import { Injectable, inject } from '@angular/core';
import type { AndroidSettings } from 'capacitor-native-settings';
import { logger } from '@vylo/core/logger/logger';
import { PLATFORM } from './platform';

const ANDROID_PAGES = {
  app: 'ApplicationDetails',
  notifications: 'AppNotification',
  screenLock: 'Security',
} as const satisfies Record<string, keyof typeof AndroidSettings>;

/** Pages of the phone's own settings. Apple lets apps open only their own; a browser has none. */
@Injectable({ providedIn: 'root' })
export class PhoneSettingsService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  async open(name: keyof typeof ANDROID_PAGES): Promise<void> {
    if (!this.isNative) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    try {
      await NativeSettings.open({
        optionIOS: IOSSettings.App,
        optionAndroid: AndroidSettings[ANDROID_PAGES[name]],
      });
    } catch (error) {
      logger.error('NativeSettings.open() failed', error);
    }
  }
}
