import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { OrderMedicationButtonComponent } from './order-button.component';

/** Says how people get medicines without going to a doctor. */
@Component({
  selector: 'vylo-prescription-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, OrderMedicationButtonComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      @let description = texts().orderMedication.start.description;
      <vylo-feature-start-body
        featureType="ORDER_MEDICATION"
        [description]="
          hasKuravo()
            ? description.kuravo
            : description.other + '<p>' + texts().symptomchecker.result.messages.noTelmedProvider + '</p>'
        "
      />
      @if (hasKuravo()) {
        <vylo-order-medication-button ngProjectAs="vylo-button" />
      }
      <vylo-button
        type="secondary"
        buttonRouterLink="/prescription/info"
        [buttonText]="texts().common.actions.informYourself"
      />
    </vylo-page-frame>
  `,
})
export class PrescriptionStartPage {
  protected readonly texts = injectTexts();
  protected readonly hasKuravo = inject(Store).selectSignal(selectHasKuravo);
}
