import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { InsuranceClusterModelProductPipe } from '@vylo/profile/widgets/insurance-cluster-model-product.pipe';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** Says before the search whom the user's insurance model wants to be asked first. */
@Component({
  selector: 'vylo-doctor-search-info',
  imports: [
    ButtonComponent,
    CardComponent,
    HyperlinkPipe,
    InsuranceClusterModelProductPipe,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let intro = texts().doctor.searchIntro;
    <vylo-page-frame
      largeTitle
      defaultHref="/"
      [title]="(intro.title | insuranceClusterModelProduct: insurance()) ?? ''"
    >
      <h2>{{ texts().common.messages.importantInformation }}</h2>
      <vylo-card>
        <p [innerHTML]="intro.text | insuranceClusterModelProduct: insurance() | hyperlink"></p>
      </vylo-card>
      <vylo-button buttonRouterLink="/doctor/search" [buttonText]="texts().common.actions.continue" />
    </vylo-page-frame>
  `,
})
export class DoctorSearchInfoPage {
  protected readonly texts = injectTexts();
  protected readonly insurance = inject(Store).selectSignal(selectBasicInsurance);
}
