import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { PrescriptionActions } from '../../public/prescription.actions';
import type { PrescriptionDeliveryOrder } from '../../public/prescription-order';
import {
  type DeliveryOrderDraft,
  selectLoading,
  selectPrescriptionDeliveryOrder,
} from '../../public/prescription.store';
import { PrescriptionMedicationsCardComponent } from '../medications-card.component';
import { MissingPrescriptionComponent } from '../missing-prescription.component';
import { injectPagePrescription } from '../page-prescription';
import { PrescriptionPatientCardComponent } from '../patient-card.component';

/** All that is about to be ordered, and the button that does it. */
@Component({
  selector: 'vylo-prescription-delivery-confirm',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    IonContent,
    IonFooter,
    LegalAgreementComponent,
    MissingPrescriptionComponent,
    NoticeComponent,
    PageToolbarComponent,
    PrescriptionMedicationsCardComponent,
    PrescriptionPatientCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './confirm.page.html',
})
export class PrescriptionDeliveryConfirmPage {
  private readonly store = inject(Store);
  private readonly page = injectPagePrescription();
  private readonly draft = this.store.selectSignal(selectPrescriptionDeliveryOrder);

  protected readonly texts = injectTexts();
  protected readonly isSending = this.store.selectSignal(selectLoading);
  protected readonly prescription = this.page.prescription;
  protected readonly hasAgreed = signal(false);
  /** Only for this page's own prescription: another order may have been begun since. */
  protected readonly order = computed(() => {
    const draft = this.draft();
    return draft?.prescriptionId === this.page.id && isComplete(draft) ? draft : undefined;
  });
  protected readonly specialty = computed(() =>
    textAt(this.texts().doctor.specialty, this.prescription()?.doctor?.specialty ?? ''),
  );

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }

  protected send(prescriptionDeliveryOrder: PrescriptionDeliveryOrder): void {
    this.store.dispatch(PrescriptionActions.sendDeliveryOrder({ prescriptionDeliveryOrder }));
  }
}

const isComplete = (draft: DeliveryOrderDraft): draft is PrescriptionDeliveryOrder =>
  Boolean(draft.billingAddress && draft.deliveryAddress && draft.pharmacyQuestions);
