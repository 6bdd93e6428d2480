import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { cleanFormValue, formInvalidChanges } from '@vylo/core/forms/form-utils';
import { toTop } from '@vylo/core/navigation/to-top';
import { injectTexts } from '@vylo/core/texts/texts';
import { formatInsuranceCardNumber } from '@vylo/profile/public/insurance-card-number-rules';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import {
  selectVavurErrorCode,
  selectVavurInsuranceData,
  selectVavurLoadResultState,
} from '@vylo/onboarding/public/insurance-model.store';
import { getInsurerName } from '@vylo/profile/public/insurer-lookup';
import { VavurErrorCode } from '@vylo/profile/public/vavur';
import { InsuranceDetailsFormComponent } from '@vylo/profile/widgets/insurance-card/insurance-details-form.component';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { filter, pairwise } from 'rxjs/operators';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { injectDetailsForm } from './details-form';
import { injectKeptUntilClosed } from './kept-until-closed';
import { SkipButtonComponent } from './skip-button.component';
import { isDifferentError } from './vavur-errors';

/** The card registry found nobody, or another card: the user corrects the details and tries again. */
@Component({
  selector: 'vylo-reload-insurance',
  imports: [
    ButtonComponent,
    CardComponent,
    InsuranceDetailsFormComponent,
    IonContent,
    IonFooter,
    LegalAgreementComponent,
    ProvidedByComponent,
    SkipButtonComponent,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './reload-insurance.page.html',
})
export class ReloadInsurancePage {
  private readonly store = inject(Store);
  private readonly content = viewChild.required(IonContent);
  private readonly loadState = this.store.selectSignal(selectVavurLoadResultState);
  private readonly errorCode = injectKeptUntilClosed(selectVavurErrorCode);
  private readonly vavurData = injectKeptUntilClosed(selectVavurInsuranceData);

  protected readonly texts = injectTexts();
  protected readonly form = injectDetailsForm();
  private readonly isFormInvalid = toSignal(formInvalidChanges(this.form), {
    initialValue: this.form.invalid,
  });
  protected readonly acceptTerms = signal(false);
  protected readonly loading = computed(() => this.loadState().loading);
  protected readonly isRetryDisabled = computed(
    () => this.loading() || !this.acceptTerms() || this.isFormInvalid(),
  );

  protected readonly isExpired = computed(() => this.errorCode() === VavurErrorCode.EXPIRED_CARD);
  protected readonly isNotBasic = computed(() => this.errorCode() === VavurErrorCode.NOT_BASIC);
  protected readonly words = computed(() => {
    const { EXPIRED_CARD, NO_BASIC_INSURANCE, INVALID_INPUT } = this.texts().auth.reloadInsuranceModel;
    if (this.isExpired()) return EXPIRED_CARD;
    return this.isNotBasic() ? NO_BASIC_INSURANCE : INVALID_INPUT;
  });
  /** The card that took the place of the expired one. */
  private readonly newVavurInfo = computed(() => {
    const data = this.vavurData();
    return data && { ...data, cardId: data.cardId?.replace(/\s/g, '') };
  });
  protected readonly newInsurer = computed(() => getInsurerName(this.newVavurInfo()?.insurerId));
  protected readonly newCardNumber = computed(() => formatInsuranceCardNumber(this.newVavurInfo()?.cardId));

  constructor() {
    toObservable(this.errorCode)
      .pipe(
        pairwise(),
        filter(([previous, current]) => isDifferentError(previous, current)),
        takeUntilDestroyed(),
      )
      .subscribe(() => toTop(this.content(), 200));
    inject(VyloPlusService).updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.retry,
        disabled: this.isRetryDisabled,
        onClick: () => this.reload(),
      },
    });
  }

  protected reload(): void {
    const newInsurance = this.newVavurInfo();
    if (!this.isExpired()) this.reloadEdited();
    else if (newInsurance)
      this.store.dispatch(InsuranceModelActions.loadNewInsuranceModelClicked({ newInsurance }));
    this.acceptTerms.set(false);
  }

  private reloadEdited(): void {
    const { insurerId, insuranceCardNumber: cardId, birthdate } = cleanFormValue(this.form.getRawValue());
    // What turns out wrong now is not what the user corrects next.
    this.form.markAsPristine();
    this.store.dispatch(
      InsuranceModelActions.loadEditedInsuranceModelClicked({
        newInsurance: { insurerId, cardId },
        birthdate,
        previousError: this.errorCode() ?? null,
      }),
    );
  }
}
