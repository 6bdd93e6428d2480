import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { go, goAsRoot } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { StartScreenComponent } from '@vylo/ui/page/start-screen.component';

@Component({
  selector: 'vylo-onboarding-intro-hello',
  imports: [ButtonComponent, IonContent, IonFooter, StartScreenComponent],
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
