import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** The e-mail with the points has been sent, and can be sent again. */
@Component({
  selector: 'vylo-strideo-marketing-campaign-overview',
  imports: [ButtonComponent, FeatureStartBodyComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        icon="vylo-feature-strideo-check-l"
        [title]="texts().strideoMarketingCampaign.overview.title"
        [description]="texts().strideoMarketingCampaign.overview.description"
      />
      <vylo-button
        buttonRouterLink="/assistant/services"
        [buttonText]="texts().assistant.start.generic.title"
      />
    </vylo-page-frame>
  `,
})
export class StrideoCampaignOverviewPage {
  protected readonly texts = injectTexts();

  constructor() {
    inject(NotifyService).endReadErrors();
  }
}
