import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** The e-mail with the points has been sent, and can be sent again. */
@Component({
  selector: 'vylo-strideo-marketing-campaign-overview',
  imports: [ButtonComponent, FeatureStartBodyComponent, IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        <vylo-feature-start-body
          icon="vylo-feature-strideo-check-l"
          [title]="texts().strideoMarketingCampaign.overview.title"
          [description]="texts().strideoMarketingCampaign.overview.description"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        buttonRouterLink="/assistant/services"
        [buttonText]="texts().assistant.start.generic.title"
      />
    </ion-footer>
  `,
})
export class StrideoCampaignOverviewPage {
  protected readonly texts = injectTexts();
}
