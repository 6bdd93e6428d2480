import type { CapacitorConfig } from '@capacitor/cli';
import { KeyboardResize } from '@capacitor/keyboard';

const config: CapacitorConfig = {
  appId: 'ch.vylo.app',
  appName: 'Vylo',
  webDir: 'dist/app/browser',
  // Two fingers enlarge what is too small to read, as in a browser.
  zoomEnabled: true,
  plugins: {
    // The app uncovers itself once it has something to show.
    SplashScreen: { launchAutoHide: false },
    // Pages make room for the keyboard themselves.
    Keyboard: { resize: KeyboardResize.None },
    // Else older Androids leave the clock's height free twice, and turning the phone at night makes its signs white.
    SystemBars: { insetsHandling: 'disable', style: 'LIGHT' },
  },
};

export default config;
