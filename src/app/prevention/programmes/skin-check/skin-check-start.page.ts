import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance, selectHasInsurer } from '@vylo/profile/public/profile.selectors';
import { InsuranceClusterModelProductPipe } from '@vylo/profile/widgets/insurance-cluster-model-product.pipe';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

@Component({
  selector: 'vylo-skin-check-start-page',
  imports: [
    ButtonComponent,
    CardComponent,
    FeatureStartBodyComponent,
    HyperlinkPipe,
    InsuranceClusterModelProductPipe,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body featureType="SKIN_CHECK" [description]="texts().skinCheck.description">
        @if (hasInsurer()) {
          <vylo-card>
            <div
              [innerHTML]="texts().skinCheck.info | insuranceClusterModelProduct: insurance() | hyperlink"
            ></div>
          </vylo-card>
        }
      </vylo-feature-start-body>
      <vylo-button buttonRouterLink="/skin-check/overview" [buttonText]="texts().common.actions.next" />
    </vylo-page-frame>
  `,
})
export class SkinCheckStartPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly insurance = this.store.selectSignal(selectBasicInsurance);
  protected readonly hasInsurer = this.store.selectSignal(selectHasInsurer);
}
