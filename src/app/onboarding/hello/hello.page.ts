import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { go, goAsRoot } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';

@Component({
  selector: 'vylo-onboarding-intro-hello',
  imports: [IonButton, IonContent, IonFooter],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './hello.page.html',
  styleUrl: './hello.page.scss',
})
export class HelloPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected register(): void {
    this.store.dispatch(go({ path: ['/auth/login'] }));
  }

  protected explore(): void {
    this.store.dispatch(goAsRoot({ path: ['/page/home'] }));
  }
}
