import { ChangeDetectionStrategy, Component } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

@Component({
  selector: 'vylo-blood-donation-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="BLOOD_DONATION"
        [description]="texts().bloodDonation.start.bullets"
        [providedBy]="texts().bloodDonation.start.providedBy"
      />
      <vylo-button
        buttonRouterLink="/blood-donation/search"
        [buttonText]="texts().bloodDonation.common.findDonationCenter"
      />
      <vylo-button
        type="secondary"
        buttonRouterLink="/blood-donation/info"
        [buttonText]="texts().common.actions.informYourself"
      />
    </vylo-page-frame>
  `,
})
export class BloodDonationStartPage {
  protected readonly texts = injectTexts();
}
