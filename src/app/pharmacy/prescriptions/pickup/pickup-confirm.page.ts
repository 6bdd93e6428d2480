import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { getShortAddress } from '@vylo/doctors/public/provider-labels';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { selectEntities } from '../../public/pharmacy.store';
import { PrescriptionActions } from '../../public/prescription.actions';
import { selectLoading, selectPrescriptionPickUpOrder } from '../../public/prescription.store';
import { PrescriptionMedicationsCardComponent } from '../medications-card.component';
import { MissingPrescriptionComponent } from '../missing-prescription.component';
import { injectPagePrescription } from '../page-prescription';
import { PrescriptionPatientCardComponent } from '../patient-card.component';

/** What is about to be ordered, and where. */
@Component({
  selector: 'vylo-prescription-pickup-order-confirm',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    HyperlinkPipe,
    IonContent,
    IonFooter,
    LegalAgreementComponent,
    MissingPrescriptionComponent,
    PageToolbarComponent,
    PrescriptionMedicationsCardComponent,
    PrescriptionPatientCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pickup-confirm.page.html',
})
export class PickupOrderConfirmPage {
  private readonly store = inject(Store);
  private readonly page = injectPagePrescription();
  private readonly draft = this.store.selectSignal(selectPrescriptionPickUpOrder);
  private readonly entities = this.store.selectSignal(selectEntities);

  protected readonly texts = injectTexts();
  protected readonly isSending = this.store.selectSignal(selectLoading);
  protected readonly prescription = this.page.prescription;
  protected readonly hasAgreed = signal(false);
  /** The one chosen for this page's own prescription: another order may have been begun since. */
  protected readonly pharmacy = computed(() => {
    const draft = this.draft();
    return draft?.prescriptionId === this.page.id ? this.entities()[draft.pharmacyId ?? ''] : undefined;
  });
  /** Markup. */
  protected readonly address = computed(() => escapeHtml(getShortAddress(this.pharmacy()?.address)));
  /** Markup. */
  protected readonly privacyPolicy = computed(() => {
    const url = this.pharmacy()?.privacyPolicyUrl;
    const { privacyPolicy } = this.texts().wallet.prescription.pickup.confirm;
    return url?.startsWith('http') && fillPlaceholders(privacyPolicy, { privacyPolicyUrl: escapeHtml(url) });
  });

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }

  protected send(pharmacyId: string): void {
    const prescriptionPickUpOrder = { prescriptionId: this.page.id, pharmacyId };
    this.store.dispatch(PrescriptionActions.sendPickUpOrderClicked({ prescriptionPickUpOrder }));
  }
}
