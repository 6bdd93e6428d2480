import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { openRozaDoror } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { InsuranceClusterModelProductPipe } from '@vylo/profile/widgets/insurance-cluster-model-product.pipe';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { injectOnlineDoctor } from '../skin-check/online-doctor';

/** For who comes from a pharmacy's skin check: says what holds at OnlineDoctor, and leads there. */
@Component({
  selector: 'vylo-resources-pre-inappbrowser',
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
      <vylo-feature-start-body
        featureType="SKIN_CHECK"
        [description]="onlineDoctor().conditions"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' OnlineDoctor'"
      >
        <vylo-card>
          <div
            [innerHTML]="texts().skinCheck.info | insuranceClusterModelProduct: insurance() | hyperlink"
          ></div>
        </vylo-card>
      </vylo-feature-start-body>
      <vylo-button [buttonText]="texts().skinCheck.startSkinCheck" (buttonClick)="start()" />
    </vylo-page-frame>
  `,
})
export class PreInAppBrowserPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly insurance = this.store.selectSignal(selectBasicInsurance);
  protected readonly onlineDoctor = injectOnlineDoctor();

  protected start(): void {
    this.store.dispatch(openRozaDoror({ url: this.onlineDoctor().url }));
  }
}
