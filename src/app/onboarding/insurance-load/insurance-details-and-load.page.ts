import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { cleanFormValue, formInvalidChanges } from '@vylo/core/forms/form-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectVavurLoadResultState } from '@vylo/onboarding/public/insurance-model.store';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { InsuranceDetailsFormComponent } from '@vylo/profile/widgets/insurance-card/insurance-details-form.component';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { injectDetailsForm } from './details-form';
import { SkipButtonComponent } from './skip-button.component';

/** Insurer, card number and birth date, by which the card registry finds the rest. */
@Component({
  selector: 'vylo-insurance-details-and-load',
  imports: [
    ButtonComponent,
    CardComponent,
    InsuranceDetailsFormComponent,
    LegalAgreementComponent,
    PageFrameComponent,
    SkipButtonComponent,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './insurance-details-and-load.page.html',
})
export class InsuranceDetailsAndLoadPage {
  private readonly store = inject(Store);
  private readonly relay = inject(VyloPlusService);

  /** The user has just confirmed the card, and may take that for all there is to do. */
  protected readonly isNewYear = this.relay.context.vyloPlusActions.includes(
    VyloPlusActionType.NEW_YEAR_CONFIRM_INSURER,
  );
  protected readonly texts = injectTexts();
  protected readonly form = injectDetailsForm();
  protected readonly acceptTerms = signal(false);
  protected readonly loadState = this.store.selectSignal(selectVavurLoadResultState);
  private readonly isFormInvalid = toSignal(formInvalidChanges(this.form), {
    initialValue: this.form.invalid,
  });
  protected readonly isLoadDisabled = computed(() => !this.acceptTerms() || this.isFormInvalid());

  constructor() {
    this.relay.updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.load,
        disabled: this.isLoadDisabled,
        onClick: () => this.load(),
      },
    });
  }

  protected load(): void {
    if (!this.form.valid) return;
    const { insurerId, insuranceCardNumber: cardId, birthdate } = cleanFormValue(this.form.getRawValue());
    this.store.dispatch(
      InsuranceModelActions.insuranceDetailsEntered({ birthdate, basicInsurance: { insurerId, cardId } }),
    );
  }
}
