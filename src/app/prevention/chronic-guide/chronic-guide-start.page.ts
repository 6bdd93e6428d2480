import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

@Component({
  selector: 'vylo-chronic-guide-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    IonContent,
    IonFooter,
    PageToolbarComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        <vylo-feature-start-body
          featureType="CHRONIC_GUIDE"
          [description]="texts().chronicGuide.start.description"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'ChronicGuide'"
        buttonRouterLink="/chronic-guide/overview"
        [buttonText]="isGuest() ? texts().common.actions.createAccount : texts().common.actions.next"
      />
    </ion-footer>
  `,
})
export class ChronicGuideStartPage {
  protected readonly texts = injectTexts();
  protected readonly isGuest = inject(Store).selectSignal(selectIsPreviewUser);
}
