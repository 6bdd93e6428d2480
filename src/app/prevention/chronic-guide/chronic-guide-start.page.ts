import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

@Component({
  selector: 'vylo-chronic-guide-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, ServiceDirective, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="CHRONIC_GUIDE"
        [description]="texts().chronicGuide.start.description"
      />
      <vylo-button
        *vyloService="'ChronicGuide'"
        buttonRouterLink="/chronic-guide/overview"
        [buttonText]="isGuest() ? texts().common.actions.createAccount : texts().common.actions.next"
      />
    </vylo-page-frame>
  `,
})
export class ChronicGuideStartPage {
  protected readonly texts = injectTexts();
  protected readonly isGuest = inject(Store).selectSignal(selectIsPreviewUser);
}
