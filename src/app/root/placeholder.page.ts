import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { back } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';

/** Stands where a feature is still being built. */
@Component({
  selector: 'vylo-placeholder',
  imports: [IonButton, IonContent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content class="ion-padding">
      <main>
        <h1>{{ texts().common.placeholder.title }}</h1>
        <p>{{ texts().common.placeholder.lead }}</p>
        <ion-button (click)="leave()">{{ texts().common.actions.back }}</ion-button>
      </main>
    </ion-content>
  `,
})
export class PlaceholderPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected leave(): void {
    this.store.dispatch(back());
  }
}
