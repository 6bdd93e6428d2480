import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PrescriptionStatus, medicinesOf } from '../public/prescription';
import { PrescriptionActions } from '../public/prescription.actions';
import { selectLoading } from '../public/prescription.store';
import { PrescriptionMedicationsCardComponent } from './medications-card.component';
import { MissingPrescriptionComponent } from './missing-prescription.component';
import { injectPagePrescription } from './page-prescription';
import { PrescriptionPatientCardComponent } from './patient-card.component';

/** The last look at an order of either kind: what is ordered and for whom, and the button that does it. */
@Component({
  selector: 'vylo-confirm-order',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    LegalAgreementComponent,
    MissingPrescriptionComponent,
    NoticeComponent,
    PageFrameComponent,
    PrescriptionMedicationsCardComponent,
    PrescriptionPatientCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './confirm-order.component.html',
  // Header, content and footer are parts of the page's column.
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ConfirmOrderComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly medicinesOf = medicinesOf;
  protected readonly isSending = this.store.selectSignal(selectLoading);
  protected readonly prescription = injectPagePrescription().prescription;
  protected readonly hasAgreed = signal(false);
  protected readonly notice = computed(() => {
    const { confirmation, delivery, expiredDescription } = this.texts().wallet.prescription;
    const notices: Partial<Record<string, string>> = {
      [PrescriptionStatus.READY_TO_ORDER]: delivery.detail.beforeConfirming,
      [PrescriptionStatus.EXPIRED]: expiredDescription,
    };
    return notices[this.prescription()?.status ?? ''] ?? confirmation.alreadyRedeemed;
  });

  /** All that the order needs is known. */
  readonly isComplete = input.required({ transform: booleanAttribute });
  readonly send = output();

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }
}
