import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { Store, createSelector } from '@ngrx/store';
import { cleanFormValue } from '@vylo/core/forms/form-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { isEqual } from '@vylo/core/store/is-equal';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { isVyloPartner } from '../public/insurer-lookup';
import { ProfileActions } from '../public/profile.actions';
import { selectBasicInsurance, selectBirthdate, selectIsVyloPartner } from '../public/profile.selectors';
import { selectProfileRequestState } from '../public/profile.store';
import { InsuranceCardComponent } from '../widgets/insurance-card/insurance-card.component';
import {
  type InsuranceDetailsForm,
  InsuranceDetailsFormComponent,
} from '../widgets/insurance-card/insurance-details-form.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import type { LeaveCheck } from '@vylo/identity/public/unsaved-changes.guard';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { distinctUntilChanged } from 'rxjs/operators';
import { injectSaveResult } from '../save-result';

/** What the form starts with. */
const selectKnownDetails = createSelector(selectBasicInsurance, selectBirthdate, (insurance, birthdate) => ({
  insurerId: insurance?.insurerId ?? '',
  insuranceCardNumber: insurance?.cardId ?? '',
  birthdate: birthdate ?? '',
}));

/** Where the user says how he or she is insured, and loads what the insurer knows. */
@Component({
  selector: 'vylo-profile-data-insurance',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    InsuranceCardComponent,
    InsuranceDetailsFormComponent,
    IonContent,
    NoticeComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './profile-data-insurance.page.html',
})
export class ProfileDataInsurancePage implements LeaveCheck {
  private readonly store = inject(Store);
  private readonly questions = inject(ModalHelperService);
  private readonly birthdate = this.store.selectSignal(selectBirthdate);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectProfileRequestState);
  protected readonly insurance = this.store.selectSignal(selectBasicInsurance);
  protected readonly isPartner = this.store.selectSignal(selectIsVyloPartner);
  protected readonly form: InsuranceDetailsForm = inject(NonNullableFormBuilder).group({
    insurerId: ['', Validators.required],
    insuranceCardNumber: [''],
    birthdate: ['', FormValidators.validBirthdate],
  });

  /** With these three the card registry finds somebody. */
  protected readonly isFindable = computed(() =>
    Boolean(this.insurance()?.insurerId && this.insurance()?.cardId && this.birthdate()),
  );
  protected readonly isLoaded = computed(() =>
    Boolean(this.insurance()?.modelId || this.insurance()?.customerId),
  );
  private readonly isCardOrBirthdateMissing = computed(
    () => !this.birthdate() || (this.insurance() && !this.insurance()?.cardId),
  );
  private sent: object | undefined;

  constructor() {
    // What else changes in the profile must not wipe what the user types.
    this.store
      .select(selectKnownDetails)
      .pipe(
        distinctUntilChanged((before, now) => isEqual(before, now)),
        takeUntilDestroyed(),
      )
      .subscribe((known) => this.fill(known));
    // Somebody may have typed on meanwhile, and other pages save the profile, too.
    injectSaveResult().subscribe((isSaved) => {
      if (isSaved && isEqual(this.form.getRawValue(), this.sent)) this.form.markAsPristine();
    });
  }

  vyloCanLeave(): ReturnType<LeaveCheck['vyloCanLeave']> {
    // What is being saved can't be discarded any more.
    return this.form.pristine || this.request().loading || this.questions.openConfirmDiscardChanges();
  }

  protected isNoticeShown(): boolean {
    return isVyloPartner(this.form.value.insurerId) && Boolean(this.isCardOrBirthdateMissing());
  }

  /** What was loaded belongs to the former details. */
  protected save(): void {
    const sent = (this.sent = this.form.getRawValue());
    const { insurerId, insuranceCardNumber, birthdate } = cleanFormValue(sent);
    this.store.dispatch(
      ProfileActions.saveInsuranceDetailsAndBirthdateClicked({
        birthdate,
        basicInsurance: {
          insurerId,
          cardId: insuranceCardNumber,
          modelId: null,
          productId: null,
          customerId: null,
        },
      }),
    );
  }

  protected load(): void {
    this.store.dispatch(InsuranceModelActions.startInsuranceLoadClicked());
  }

  protected delete(): void {
    this.store.dispatch(ProfileActions.deleteInsuranceModelClicked());
  }

  /** What somebody has begun to change stays. A card number belongs to its insurer. */
  private fill({ birthdate: knownBirthdate, ...card }: ReturnType<typeof selectKnownDetails>): void {
    const { insurerId, insuranceCardNumber, birthdate } = this.form.controls;
    // A date that is stored can be changed, not emptied.
    if (knownBirthdate) birthdate.addValidators(Validators.required);
    if (birthdate.pristine) birthdate.setValue(knownBirthdate);
    if (insurerId.pristine && insuranceCardNumber.pristine) this.form.patchValue(card);
  }
}
