import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { Store } from '@ngrx/store';
import { DebugService } from '@vylo/analytics/public/debug.service';
import { loadTranslation } from '@vylo/core/store/core.actions';
import { LANGUAGES, type Language } from '@vylo/core/texts/language';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** Above every screen of a development build: other languages and other partners' themes at a tap. */
@Component({
  selector: 'vylo-debug-menu',
  imports: [IconComponent, IonLabel, IonSegment, IonSegmentButton],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-menu.component.html',
  styleUrl: './debug-menu.component.scss',
})
export class DebugMenuComponent {
  private readonly debug = inject(DebugService);
  private readonly store = inject(Store);
  private readonly profileLanguage = this.store.selectSignal(selectLanguage);
  private readonly debugLanguage = toSignal(this.debug.language$);

  protected readonly texts = injectTexts();
  protected readonly menuState = signal<'out' | 'in'>('out');
  protected readonly menuMode = signal<'lang' | 'branding'>('lang');

  protected readonly languages = LANGUAGES;
  protected readonly language = computed(() => this.debugLanguage() ?? this.profileLanguage());
  protected readonly themes = [
    { name: 'VYLO', class: 'insurance-default' },
    { name: 'Tessan', class: 'insurance-tessan' },
    { name: 'DUR', class: 'insurance-duromel' },
  ];
  protected readonly theme = toSignal(this.debug.theme$);

  /** Hidden, languages, themes, hidden. */
  protected toggleMenu(): void {
    if (this.menuState() === 'out') {
      this.menuMode.set('lang');
      this.menuState.set('in');
    } else if (this.menuMode() === 'lang') {
      this.menuMode.set('branding');
    } else {
      this.menuState.set('out');
    }
  }

  protected onLanguageSelect({ detail }: CustomEvent<{ value?: unknown }>): void {
    const lang = detail.value as Language;
    this.debug.language$.next(lang);
    this.store.dispatch(loadTranslation({ lang }));
  }

  protected onThemeSelect({ detail }: CustomEvent<{ value?: unknown }>): void {
    this.store.dispatch(LayoutActions.setDebugTheme({ theme: detail.value as string }));
  }
}
