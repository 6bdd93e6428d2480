import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { defaultLanguage } from '@vylo/core/settings/app-utils';
import type { Language } from '@vylo/core/texts/language';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** Here and nowhere else, because this shows when no text could be loaded. */
const TEXTS: Record<Language, { title: string; lead: string; reload: string; emergency: string }> = {
  de: {
    title: 'Vylo konnte nicht starten',
    lead: 'Bitte prüfen Sie Ihre Internetverbindung und versuchen Sie es erneut.',
    reload: 'Neu laden',
    emergency: 'Im Notfall rufen Sie <a href="tel:144">144</a> an.',
  },
  fr: {
    title: 'Vylo n’a pas pu démarrer',
    lead: 'Veuillez vérifier votre connexion internet et réessayer.',
    reload: 'Recharger',
    emergency: 'En cas d’urgence, appelez le <a href="tel:144">144</a>.',
  },
  it: {
    title: 'Non è stato possibile avviare Vylo',
    lead: 'Controlli la connessione a internet e riprovi.',
    reload: 'Ricaricare',
    emergency: 'In caso di emergenza chiami il <a href="tel:144">144</a>.',
  },
  en: {
    title: 'Vylo could not start',
    lead: 'Please check your internet connection and try again.',
    reload: 'Reload',
    emergency: 'In an emergency, call <a href="tel:144">144</a>.',
  },
};

@Component({
  selector: 'vylo-start-failure',
  imports: [ButtonComponent, IonContent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'ion-page' },
  template: `
    <ion-content>
      <div class="page" [lang]="language">
        <h1>{{ texts.title }}</h1>
        <p>{{ texts.lead }}</p>
        <p [innerHTML]="texts.emergency"></p>
        <vylo-button [buttonText]="texts.reload" (buttonClick)="reload()" />
      </div>
    </ion-content>
  `,
  styles: `
    .page {
      display: grid;
      gap: var(--vylo-space-m);
      align-content: center;
      min-height: 100%;
      padding: var(--vylo-space-l);
    }
  `,
})
export class StartFailureComponent {
  protected readonly language = defaultLanguage();
  protected readonly texts = TEXTS[this.language];

  protected reload(): void {
    location.reload();
  }
}
