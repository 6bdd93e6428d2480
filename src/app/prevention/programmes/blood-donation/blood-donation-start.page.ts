import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

@Component({
  selector: 'vylo-blood-donation-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        <vylo-feature-start-body
          featureType="BLOOD_DONATION"
          [description]="texts().bloodDonation.start.bullets"
          [providedBy]="texts().bloodDonation.start.providedBy"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        buttonRouterLink="/blood-donation/search"
        [buttonText]="texts().bloodDonation.common.findDonationCenter"
      />
      <vylo-button
        type="secondary"
        buttonRouterLink="/blood-donation/info"
        [buttonText]="texts().common.actions.informYourself"
      />
    </ion-footer>
  `,
})
export class BloodDonationStartPage {
  protected readonly texts = injectTexts();
}
