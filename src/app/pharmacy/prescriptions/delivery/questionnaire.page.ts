import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { parseSwissDate } from '@vylo/core/dates/date-utils';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import {
  type OtherDataForm,
  type UserHealthForm,
  joinConditions,
} from '@vylo/profile/widgets/questionnaire/health-form';
import { HealthQuestionnaireComponent } from '@vylo/profile/widgets/questionnaire/questionnaire.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PrescriptionActions } from '../../public/prescription.actions';
import { selectPrescriptionDeliveryOrder } from '../../public/prescription.store';
import { MissingPrescriptionComponent } from '../missing-prescription.component';
import { injectOtherPatient } from '../other-patient';
import { injectPagePrescription } from '../page-prescription';

/** What the pharmacist has to know before sending anything. */
@Component({
  selector: 'vylo-prescription-delivery-questionnaire',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    HealthQuestionnaireComponent,
    MissingPrescriptionComponent,
    NoticeComponent,
    PageFrameComponent,
    PlaceholderPipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().wallet.prescription.questions;
    <vylo-page-frame largeTitle defaultHref="/" confirmClose [title]="labels.title" (leave)="abort()">
      @if (prescription()) {
        @if (otherPatient(); as patient) {
          <vylo-notice
            type="warning"
            [infoText]="labels.forOther | placeholder: { patient: escapeHtml(patient) }"
          />
        } @else {
          <vylo-notice type="info" [infoText]="labels.info" />
        }
        <vylo-questionnaire
          showPregnancyQuestions
          [known]="known()"
          [questionnaireTextForTakingMedication]="
            texts().auth.healthInformation.questions.takingMedicationsNotObtainedThroughUs
          "
          (userFormOutput)="healthForm.set($event); rememberTyped()"
          (otherDataFormOutput)="otherDataForm.set($event); rememberTyped()"
        />
        @if (isNew()) {
          <vylo-notice type="warning" [infoText]="labels.check" />
        }
        <div>
          <vylo-checkbox
            [label]="confirmation()"
            [checked]="isAccurate()"
            (vyloChange)="isAccurate.set($event)"
          />
          @if (!otherPatient()) {
            <vylo-checkbox
              [label]="labels.saveData"
              [checked]="isSavedToProfile()"
              (vyloChange)="isSavedToProfile.set($event)"
            />
          }
        </div>
      } @else {
        <vylo-missing-prescription />
      }
      <!-- The form stays the same object, so its state is read here each time. -->
      <vylo-button
        [buttonRouterLink]="['/prescription/delivery/confirm', prescriptionId]"
        [buttonText]="texts().common.actions.next"
        [disabled]="!isAccurate() || !healthForm()?.valid"
        (buttonClick)="keep()"
      />
    </vylo-page-frame>
  `,
})
export class PrescriptionDeliveryQuestionnairePage {
  private readonly store = inject(Store);
  private readonly page = injectPagePrescription();
  private readonly profile = this.store.selectSignal(selectProfile);
  private readonly order = this.store.selectSignal(selectPrescriptionDeliveryOrder);

  protected readonly prescriptionId = this.page.id;
  protected readonly prescription = this.page.prescription;
  protected readonly otherPatient = injectOtherPatient(this.prescription);
  /** Of somebody else the profile knows nothing. */
  protected readonly known = computed(() => ({
    ...(!this.otherPatient() && this.profile()),
    ...this.order()?.typedAnswers,
  }));
  /** Nobody has answered before: what is ticked was not ticked by the user. */
  protected readonly isNew = computed(
    () => Boolean(this.otherPatient()) || typeof this.profile()?.allergicMedicaments !== 'boolean',
  );
  protected readonly texts = injectTexts();
  protected readonly escapeHtml = escapeHtml;
  protected readonly confirmation = computed(() => {
    const { confirmation, confirmationForOther } = this.texts().wallet.prescription.questions;
    const patient = this.otherPatient();
    return patient ? fillPlaceholders(confirmationForOther, { patient }) : confirmation;
  });
  protected readonly healthForm = signal<UserHealthForm | undefined>(undefined);
  protected readonly otherDataForm = signal<OtherDataForm | undefined>(undefined);
  protected readonly isAccurate = signal(false);
  protected readonly isSavedToProfile = signal(false);

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }

  protected rememberTyped(): void {
    const [health, other] = [this.healthForm(), this.otherDataForm()];
    if (!health || !other || (health.pristine && other.pristine)) return;
    const { prescriptionId } = this;
    const answers = { ...aboutHealth(health), ...other.getRawValue() };
    this.store.dispatch(PrescriptionActions.deliveryQuestionnaireTyped({ prescriptionId, answers }));
  }

  protected keep(): void {
    const [health, other] = [this.healthForm(), this.otherDataForm()];
    if (!health || !other) return;
    const { height, weight, ...others } = aboutHealth(health);
    if (height === null || weight === null) return;
    const answers = { height, weight, ...others };
    this.store.dispatch(
      PrescriptionActions.deliveryQuestionnaireUpdated({
        prescriptionId: this.prescriptionId,
        pharmacyQuestionnaire: { ...answers, ...aboutPregnancy(other) },
        forProfile: this.isSavedToProfile() && !this.otherPatient() ? answers : null,
      }),
    );
  }
}

function aboutHealth(form: UserHealthForm) {
  const { height, weight, takeMedicaments, allergicMedicaments } = form.getRawValue();
  return { height, weight, takeMedicaments, allergicMedicaments, conditions: joinConditions(form) };
}

/** The date stays in the form when the answer changes to no, and may be half typed. */
function aboutPregnancy(form: OtherDataForm) {
  const { pregnant, expectedDateOfBirth, breastfeeding } = form.getRawValue();
  const isDateKnown = pregnant && parseSwissDate(expectedDateOfBirth) !== null;
  return { pregnant, expectedDateOfBirth: isDateKnown ? expectedDateOfBirth : null, breastfeeding };
}
