import { Injectable, inject } from '@angular/core';
import type { AndroidSettings, IOSSettings } from 'capacitor-native-settings';
import { logger } from '@vylo/core/logger/logger';
import { PLATFORM } from './platform';

interface SettingsPage {
  ios: keyof typeof IOSSettings;
  android: keyof typeof AndroidSettings;
}

const PAGES = {
  app: { ios: 'App', android: 'ApplicationDetails' },
  notifications: { ios: 'App', android: 'AppNotification' },
  screenLock: { ios: 'Phone', android: 'Security' },
} as const satisfies Record<string, SettingsPage>;

/** Pages of the phone's own settings. A browser has none. */
@Injectable({ providedIn: 'root' })
export class PhoneSettingsService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  async open(name: keyof typeof PAGES): Promise<void> {
    if (!this.isNative) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    const { ios, android } = PAGES[name];
    try {
      await NativeSettings.open({ optionIOS: IOSSettings[ios], optionAndroid: AndroidSettings[android] });
    } catch (error) {
      logger.error('NativeSettings.open() failed', error);
    }
  }
}
