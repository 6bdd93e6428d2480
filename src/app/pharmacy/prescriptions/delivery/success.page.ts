import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { getHomeDeliveryPharmacyName } from '../../public/home-delivery-pharmacy';
import { selectPrescriptionDeliveryOrder } from '../../public/prescription.store';
import { OrderedMedicinesComponent } from '../ordered-medicines.component';
import { injectPagePrescription } from '../page-prescription';

/** The pharmacy has the order. */
@Component({
  selector: 'vylo-prescription-delivery-success',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    OrderedMedicinesComponent,
    PageFrameComponent,
    PageResultContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame [title]="texts().wallet.prescription.delivery.detail.deliveryDetails" vyloBlockBack>
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-confirmation"
        [title]="texts().wallet.prescription.confirmation.yourOrderIsTransmitted"
        [text]="text()"
      >
        @if (page.prescription(); as prescription) {
          <vylo-ordered-medicines answer [prescription]="prescription" />
        }
      </vylo-page-result-content>
      <vylo-button
        buttonRouterLink="/page/dossier"
        routerDirection="root"
        [buttonText]="texts().common.actions.finish"
      />
    </vylo-page-frame>
  `,
})
export class PrescriptionDeliverySuccessPage {
  protected readonly page = injectPagePrescription();
  private readonly order = inject(Store).selectSignal(selectPrescriptionDeliveryOrder);

  protected readonly texts = injectTexts();
  protected readonly text = computed(() => {
    const { common, wallet } = this.texts();
    const { confirmation, pharmacy } = wallet.prescription;
    const order = this.order();
    // After a reload only the dossier knows.
    const pharmacyId =
      order?.prescriptionId === this.page.id ? order.pharmacyId : this.page.prescription()?.pharmacy?.id;
    const name = getHomeDeliveryPharmacyName(pharmacyId);
    return fillPlaceholders(confirmation.deliveryInfo, {
      onlinePharmacyName: name ?? common.user.unknown,
      faqLink: name && pharmacy.delivery.faqLink[name],
    });
  });
}
