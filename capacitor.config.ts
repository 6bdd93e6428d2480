import type { CapacitorConfig } from '@capacitor/cli';
import { KeyboardResize } from '@capacitor/keyboard';

const config: CapacitorConfig = {
  appId: 'ch.vylo.app',
  appName: 'Vylo',
  webDir: 'dist/app/browser',
  // Two fingers enlarge what is too small to read, as in a browser.
  zoomEnabled: true,
  // Keeps the app below the clock, also once Android takes no notice of the theme's wish.
  android: { adjustMarginsForEdgeToEdge: 'auto' },
  plugins: {
    // The app uncovers itself once it has something to show.
    SplashScreen: { launchAutoHide: false },
    // Pages make room for the keyboard themselves.
    Keyboard: { resize: KeyboardResize.None },
  },
};

export default config;
