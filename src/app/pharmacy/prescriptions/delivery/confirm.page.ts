import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PrescriptionActions } from '../../public/prescription.actions';
import type { PrescriptionDeliveryOrder } from '../../public/prescription-order';
import { type DeliveryOrderDraft, selectPrescriptionDeliveryOrder } from '../../public/prescription.store';
import { ConfirmOrderComponent } from '../confirm-order.component';
import { injectPagePrescription } from '../page-prescription';

/** Where the medicines go, and who pays. */
@Component({
  selector: 'vylo-prescription-delivery-confirm',
  imports: [CardComponent, ConfirmOrderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().wallet.prescription.delivery;
    <vylo-confirm-order [isComplete]="order() !== undefined" (send)="send()">
      @if (order()?.deliveryAddress; as to) {
        <h2>{{ labels.deliveryAddress }}</h2>
        <vylo-card>
          <p>{{ to.street }}<br />{{ to.zipCode }} {{ to.city }}</p>
        </vylo-card>
      }
      @if (doctor(); as doctor) {
        <h2>{{ texts().wallet.prescription.detail.prescribedBy }}</h2>
        <vylo-card [title]="doctor.name" [description]="specialty()" />
      }
      <h2>{{ labels.detail.payment }}</h2>
      <vylo-card>
        <div class="stack">
          <p>{{ labels.detail.expectedToBePaid }}</p>
          <p>{{ labels.detail.medicationBilled }}</p>
          <p>{{ labels.detail.shippingCostsFree }}</p>
        </div>
      </vylo-card>
    </vylo-confirm-order>
  `,
})
export class PrescriptionDeliveryConfirmPage {
  private readonly store = inject(Store);
  private readonly page = injectPagePrescription();
  private readonly draft = this.store.selectSignal(selectPrescriptionDeliveryOrder);

  protected readonly texts = injectTexts();
  /** Only for this page's own prescription: another order may have been begun since. */
  protected readonly order = computed(() => {
    const draft = this.draft();
    return draft?.prescriptionId === this.page.id && isComplete(draft) ? draft : undefined;
  });
  protected readonly doctor = computed(() => this.page.prescription()?.doctor);
  protected readonly specialty = computed(() =>
    textAt(this.texts().doctor.specialty, this.doctor()?.specialty ?? ''),
  );

  protected send(): void {
    const prescriptionDeliveryOrder = this.order();
    if (prescriptionDeliveryOrder)
      this.store.dispatch(PrescriptionActions.sendDeliveryOrder({ prescriptionDeliveryOrder }));
  }
}

const isComplete = (draft: DeliveryOrderDraft): draft is PrescriptionDeliveryOrder =>
  Boolean(draft.billingAddress && draft.deliveryAddress && draft.pharmacyQuestions);
