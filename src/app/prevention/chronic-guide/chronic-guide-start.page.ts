import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { StartPageComponent } from '@vylo/ui/page/start-page.component';

@Component({
  selector: 'vylo-chronic-guide-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, ServiceDirective, StartPageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-start-page>
      <vylo-feature-start-body
        featureType="CHRONIC_GUIDE"
        [description]="texts().chronicGuide.start.description"
      />
      <vylo-button
        *vyloService="'ChronicGuide'"
        buttonRouterLink="/chronic-guide/overview"
        [buttonText]="isGuest() ? texts().common.actions.createAccount : texts().common.actions.next"
      />
    </vylo-start-page>
  `,
})
export class ChronicGuideStartPage {
  protected readonly texts = injectTexts();
  protected readonly isGuest = inject(Store).selectSignal(selectIsPreviewUser);
}
