import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { getShortAddress } from '@vylo/doctors/public/provider-labels';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { selectEntities } from '../../public/pharmacy.store';
import { PrescriptionActions } from '../../public/prescription.actions';
import { selectPrescriptionPickUpOrder } from '../../public/prescription.store';
import { ConfirmOrderComponent } from '../confirm-order.component';
import { injectPagePrescription } from '../page-prescription';

/** Where the medicines will wait. */
@Component({
  selector: 'vylo-prescription-pickup-order-confirm',
  imports: [CardComponent, ConfirmOrderComponent, HyperlinkPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-confirm-order [isComplete]="pharmacy() !== undefined" (send)="send()">
      @if (pharmacy(); as pharmacy) {
        <h2>{{ texts().wallet.prescription.pickup.detail.pharmacyPickup }}</h2>
        <vylo-card [title]="pharmacy.name" [subtitle]="address()" />
      }
      @if (privacyPolicy(); as text) {
        <p [innerHTML]="text | hyperlink"></p>
      }
    </vylo-confirm-order>
  `,
})
export class PickupOrderConfirmPage {
  private readonly store = inject(Store);
  private readonly prescriptionId = injectPagePrescription().id;
  private readonly order = this.store.selectSignal(selectPrescriptionPickUpOrder);
  private readonly entities = this.store.selectSignal(selectEntities);

  protected readonly texts = injectTexts();
  /** The one chosen for this page's own prescription: another order may have been begun since. */
  protected readonly pharmacy = computed(() => {
    const order = this.order();
    return order?.prescriptionId === this.prescriptionId ? this.entities()[order.pharmacyId] : undefined;
  });
  /** Markup. */
  protected readonly address = computed(() => escapeHtml(getShortAddress(this.pharmacy()?.address)));
  /** Markup. */
  protected readonly privacyPolicy = computed(() => {
    const url = this.pharmacy()?.privacyPolicyUrl;
    const { privacyPolicy } = this.texts().wallet.prescription.pickup.confirm;
    return url?.startsWith('http') && fillPlaceholders(privacyPolicy, { privacyPolicyUrl: escapeHtml(url) });
  });

  protected send(): void {
    const pharmacyId = this.pharmacy()?.id;
    if (!pharmacyId) return;
    const prescriptionPickUpOrder = { prescriptionId: this.prescriptionId, pharmacyId };
    this.store.dispatch(PrescriptionActions.sendPickUpOrderClicked({ prescriptionPickUpOrder }));
  }
}
