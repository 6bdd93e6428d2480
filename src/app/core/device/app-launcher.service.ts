import { Injectable, inject } from '@angular/core';
import { PLATFORM } from './platform';

/** Other apps on the phone. A browser knows of none. */
@Injectable({ providedIn: 'root' })
export class AppLauncherService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  /** False when the app is not installed. */
  async open(url: string): Promise<boolean> {
    if (!this.isNative) return false;
    const { AppLauncher } = await import('@capacitor/app-launcher');
    const { value: isInstalled } = await AppLauncher.canOpenUrl({ url });
    if (isInstalled) await AppLauncher.openUrl({ url });
    return isInstalled;
  }
}
