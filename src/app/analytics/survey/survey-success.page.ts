import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** Thanks for the answers. */
@Component({
  selector: 'vylo-customer-satisfaction',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let success = texts().customerSatisfactionSurvey.success;
    <vylo-page-toolbar />
    <ion-content>
      <main class="flex-layout">
        <vylo-page-result-content
          bigTitle
          showEmailToggle
          icon="vylo-admin-confirmation"
          [title]="success.title"
          [text]="success.body"
          [pushRequestText]="success.activateNotificationsHint"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="texts().common.actions.close" (buttonClick)="close()" />
    </ion-footer>
  `,
})
export class SurveySuccessPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected close(): void {
    this.store.dispatch(backAnimated({ path: ['/page/home'] }));
  }
}
