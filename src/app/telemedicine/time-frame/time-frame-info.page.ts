import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { openExternalAppOrStore } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { InsuranceClusterModelProductPipe } from '@vylo/profile/widgets/insurance-cluster-model-product.pipe';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** What Tessan asks of the user before and after a treatment. */
@Component({
  selector: 'vylo-time-frame-info',
  imports: [ButtonComponent, FeatureStartBodyComponent, InsuranceClusterModelProductPipe, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        icon="vylo-feature-corisal-health-coach-l"
        [title]="texts().tessanTimeFrame.timeFrameInfo.title"
        [description]="texts().tessanTimeFrame.timeFrameInfo.info | insuranceClusterModelProduct: insurance()"
      />
      <vylo-button
        [buttonText]="texts().tessanTimeFrame.common.openMyTessanApp"
        (buttonClick)="openMyTessan()"
      />
    </vylo-page-frame>
  `,
})
export class TimeFrameInfoPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly insurance = this.store.selectSignal(selectBasicInsurance);

  protected openMyTessan(): void {
    this.store.dispatch(openExternalAppOrStore.openMyTessan());
  }
}
