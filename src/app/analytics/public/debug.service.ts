import { Injectable, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { loadTranslation } from '@vylo/core/store/core.actions';
import type { Language } from '@vylo/core/texts/language';
import { selectDebugTheme, LayoutActions } from '@vylo/home/public/layout.store';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { BehaviorSubject } from 'rxjs';

/** What developers change to look at the app: another language, another partner's theme. */
@Injectable({ providedIn: 'root' })
export class DebugService {
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly profileLanguage = this.store.selectSignal(selectLanguage);
  private readonly isMenuShown = signal(false);

  /** Outlives a new start, unlike what is chosen in the menu. */
  readonly showDebugMenu = this.isMenuShown.asReadonly();
  /** Comes before the profile's language. */
  readonly language$ = new BehaviorSubject<Language | null>(null);
  readonly theme$ = this.store.select(selectDebugTheme);

  constructor() {
    void this.loadSettings();
  }

  async loadSettings(): Promise<void> {
    this.isMenuShown.set((await this.storage.get(StorageKey.DEBUG_MENU_ENABLED, false)) === true);
  }

  toggleMenu(): void {
    this.isMenuShown.update((isShown) => !isShown);
    void this.storage.set(StorageKey.DEBUG_MENU_ENABLED, this.isMenuShown());
    if (!this.isMenuShown()) this.dropChoices();
  }

  private dropChoices(): void {
    this.store.dispatch(LayoutActions.setDebugTheme({ theme: null }));
    this.language$.next(null);
    const lang = this.profileLanguage();
    if (lang) this.store.dispatch(loadTranslation({ lang }));
  }
}
