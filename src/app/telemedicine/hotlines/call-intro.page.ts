import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { openOutside } from '@vylo/core/device/open-outside';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { InsuranceClusterModelProductPipe } from '@vylo/profile/widgets/insurance-cluster-model-product.pipe';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { telemedicineNumber } from '../public/telemedicine-number';
import { TelemedicineActions } from '../public/telemedicine.actions';

/** Says what the telemedicine centre does for people with the user's insurance, and calls it. */
@Component({
  selector: 'vylo-telemedicine-call-intro',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    InsuranceClusterModelProductPipe,
    PageFrameComponent,
    PlaceholderPipe,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="CALL_TELMED"
        icon="vylo-feature-call-telmed-l"
        [title]="texts().telemedicine.callIntro.title | insuranceClusterModelProduct: insurance()"
        [description]="texts().telemedicine.callIntro.text | insuranceClusterModelProduct: insurance()"
      />
      <vylo-button
        *vyloService="'TelemedicineCall'"
        icon="vylo-essential-phone"
        [buttonText]="texts().telemedicine.callNow | placeholder: { number: formatPhoneNumber(number()) }"
        (buttonClick)="call()"
      />
    </vylo-page-frame>
  `,
})
export class TelemedicineCallIntroPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly formatPhoneNumber = formatPhoneNumber;
  protected readonly insurance = this.store.selectSignal(selectBasicInsurance);
  protected readonly number = computed(() => telemedicineNumber(this.insurance()));

  protected call(): void {
    this.store.dispatch(TelemedicineActions.directCall());
    openOutside(`tel:${this.number()}`);
  }
}
