import { Injectable, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { PLATFORM } from './platform';

/** The phone's screen keyboard. A browser keeps its own to itself. */
@Injectable({ providedIn: 'root' })
export class KeyboardService {
  private readonly platform = inject(PLATFORM);
  private readonly shown$ = new BehaviorSubject(false);

  readonly keyboardShown$ = this.shown$.asObservable();

  async registerListeners(): Promise<void> {
    if (this.platform === 'web') return;
    const { Keyboard } = await import('@capacitor/keyboard');
    const tell = (isShown: boolean) => this.shown$.next(isShown);
    await Keyboard.addListener('keyboardWillShow', () => tell(true));
    await Keyboard.addListener('keyboardDidHide', () => tell(false));
    if (this.platform === 'ios') {
      await Keyboard.addListener('keyboardDidShow', ({ keyboardHeight }) => liftPages(keyboardHeight));
      await Keyboard.addListener('keyboardDidHide', () => liftPages(0));
    }
  }

  async hide(): Promise<void> {
    if (this.platform === 'web') return;
    const { Keyboard } = await import('@capacitor/keyboard');
    await Keyboard.hide();
  }

  /** The bar above the keyboard with "previous", "next" and "done"; only iPhones have it. */
  hideAccessoryBar(): Promise<void> {
    return this.setAccessoryBar(false);
  }

  showAccessoryBar(): Promise<void> {
    return this.setAccessoryBar(true);
  }

  private async setAccessoryBar(isVisible: boolean): Promise<void> {
    if (this.platform !== 'ios') return;
    const { Keyboard } = await import('@capacitor/keyboard');
    await Keyboard.setAccessoryBarVisible({ isVisible });
  }
}

function liftPages(height: number): void {
  for (const content of document.querySelectorAll('ion-content')) {
    content.style.setProperty('--keyboard-offset', `${height}px`);
  }
}
