import { Injectable } from '@angular/core';

/** The app's icon on an iPhone's home screen. Elsewhere it rejects. */
@Injectable({ providedIn: 'root' })
export class AppIconService {
  async isSupported(): Promise<boolean> {
    const { AppIcon } = await import('@capacitor-community/app-icon');
    return (await AppIcon.isSupported()).value;
  }

  /**
   * Null is the app's own. The iPhone tells the user of each change, also to the icon that is there already. Only a
   * private interface would keep it silent, and Apple refuses apps for that.
   */
  async change(name: string | null): Promise<void> {
    const { AppIcon } = await import('@capacitor-community/app-icon');
    if ((await AppIcon.getName()).value === name) return;
    const suppressNotification = false;
    await (name ? AppIcon.change({ name, suppressNotification }) : AppIcon.reset({ suppressNotification }));
  }
}
