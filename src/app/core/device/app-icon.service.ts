import { Injectable } from '@angular/core';

/** The app's icon on an iPhone's home screen. Elsewhere it rejects. */
@Injectable({ providedIn: 'root' })
export class AppIconService {
  async isSupported(): Promise<boolean> {
    const { AppIcon } = await import('@capacitor-community/app-icon');
    return (await AppIcon.isSupported()).value;
  }

  async change(name: string): Promise<void> {
    const { AppIcon } = await import('@capacitor-community/app-icon');
    await AppIcon.change({ name, suppressNotification: true });
  }

  async reset(): Promise<void> {
    const { AppIcon } = await import('@capacitor-community/app-icon');
    await AppIcon.reset({ suppressNotification: true });
  }
}
