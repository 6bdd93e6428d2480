import { Injectable, inject } from '@angular/core';
import { PLATFORM } from './platform';

/** What the phone draws around and over the app: splash screen, status bar, text size. A browser draws none of it. */
@Injectable({ providedIn: 'root' })
export class NativeScreenService {
  private readonly platform = inject(PLATFORM);

  /** Uncovers the app once it has something to show. The phone's own text size would tear the layout apart. */
  async uncover(): Promise<void> {
    if (this.platform === 'web') return;
    const [{ TextZoom }, { SplashScreen }] = await Promise.all([
      import('@capacitor/text-zoom'),
      import('@capacitor/splash-screen'),
    ]);
    await Promise.all([TextZoom.set({ value: 1 }), SplashScreen.hide()]);
  }

  /** How large texts are, 1 being normal: what the user has set on the phone, and what the app shows. */
  async textZooms(): Promise<{ system: number; app: number } | undefined> {
    if (this.platform === 'web') return undefined;
    const { TextZoom } = await import('@capacitor/text-zoom');
    const [system, app] = await Promise.all([TextZoom.getPreferred(), TextZoom.get()]);
    return { system: system.value, app: app.value };
  }

  /** All pages are light, also behind the clock of an iPhone and of Android 16. */
  async setStatusBar(): Promise<void> {
    if (this.platform === 'web') return;
    const { StatusBar, Style } = await import('@capacitor/status-bar');
    await StatusBar.setStyle({ style: Style.Light });
    if (this.platform !== 'android') return;
    // Else older web views put the app behind the clock, and the keyboard over its fields.
    await StatusBar.setOverlaysWebView({ overlay: false });
    await StatusBar.setBackgroundColor({ color: '#f9f9f9' });
  }
}
