import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { cleanFormValue, formInvalidChanges } from '@vylo/core/forms/form-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectVavurLoadResultState } from '@vylo/onboarding/public/insurance-model.store';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { InsuranceDetailsFormComponent } from '@vylo/profile/widgets/insurance-card/insurance-details-form.component';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { startWith } from 'rxjs/operators';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { injectDetailsForm } from './details-form';
import { SkipButtonComponent } from './skip-button.component';

/** Once a year: is it still the same card? */
@Component({
  selector: 'vylo-insurance-details-new-year-confirm',
  imports: [
    ButtonComponent,
    CardComponent,
    InsuranceDetailsFormComponent,
    PageFrameComponent,
    SkipButtonComponent,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let headings = texts().vyloPlus.eyeCatcher;
    <vylo-page-frame headless>
      <vylo-plus-header
        [title]="headings.COMPLETE_PROFILE.subtitle"
        [subtitle]="headings.LOAD_INSURANCE_DETAIL.subtitle"
      />
      <h2>{{ texts().common.user.basicInsurance }}</h2>
      <vylo-card><vylo-insurance-details-form [form]="form" /></vylo-card>
      <vylo-button
        [buttonText]="texts().common.actions.confirm"
        [disabled]="isFormInvalid()"
        [loading]="loadState().loading"
        (buttonClick)="confirm()"
      />
      <vylo-skip-button ngProjectAs="vylo-button" />
    </vylo-page-frame>
  `,
})
export class InsuranceDetailsNewYearConfirmPage {
  private readonly store = inject(Store);
  private readonly stored = this.store.selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly loadState = this.store.selectSignal(selectVavurLoadResultState);
  protected readonly form = injectDetailsForm();
  protected readonly isFormInvalid = toSignal(formInvalidChanges(this.form), {
    initialValue: this.form.invalid,
  });

  constructor() {
    const { insuranceCardNumber, birthdate } = this.form.controls;
    insuranceCardNumber.removeValidators(Validators.required);
    insuranceCardNumber.updateValueAndValidity();
    insuranceCardNumber.valueChanges
      .pipe(startWith(insuranceCardNumber.value), takeUntilDestroyed())
      // Without a card there is nothing to look up by a birth date.
      .subscribe((cardNumber) => (cardNumber ? birthdate.enable() : birthdate.disable()));
    inject(VyloPlusService).updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.confirm,
        disabled: this.isFormInvalid,
        onClick: () => this.confirm(),
      },
    });
  }

  protected confirm(): void {
    if (!this.form.valid) return;
    const {
      insurerId = null,
      insuranceCardNumber: cardId = null,
      birthdate,
    } = cleanFormValue(this.form.value);
    const stored = this.stored();
    this.store.dispatch(
      InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear({
        basicInsurance: { insurerId, cardId },
        birthdate,
        hasChanged: insurerId !== (stored?.insurerId ?? null) || cardId !== (stored?.cardId ?? null),
      }),
    );
  }
}
