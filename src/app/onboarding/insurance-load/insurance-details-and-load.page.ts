import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { cleanFormValue } from '@vylo/core/forms/form-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectVavurLoadResultState } from '@vylo/onboarding/public/insurance-model.store';
import { selectProfile } from '@vylo/onboarding/public/profile.selectors';
import { InsuranceDetailsFormComponent } from '@vylo/onboarding/widgets/insurance-card/insurance-details-form.component';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LegalAgreementComponent } from '@vylo/ui/page/legal-agreement.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { fillFromProfile, injectDetailsForm } from './details-form';
import { SkipButtonComponent } from './skip-button.component';

/** Insurer, card number and birth date, by which the card registry finds the rest. */
@Component({
  selector: 'vylo-insurance-details-and-load',
  imports: [
    ButtonComponent,
    CardComponent,
    InsuranceDetailsFormComponent,
    IonContent,
    IonFooter,
    LegalAgreementComponent,
    SkipButtonComponent,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './insurance-details-and-load.page.html',
})
export class InsuranceDetailsAndLoadPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly form = injectDetailsForm();
  protected readonly acceptTerms = signal(false);
  protected readonly loadState = this.store.selectSignal(selectVavurLoadResultState);
  private readonly formStatus = toSignal(this.form.statusChanges, { initialValue: this.form.status });
  protected readonly isLoadDisabled = computed(() => !this.acceptTerms() || this.formStatus() === 'INVALID');

  constructor() {
    this.store
      .select(selectProfile)
      .pipe(takeUntilDestroyed())
      .subscribe((profile) => fillFromProfile(this.form, profile));
    inject(VyloPlusService).updateHeader({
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
