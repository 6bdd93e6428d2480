import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { parseSwissDate } from '@vylo/core/dates/date-utils';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { isAgeOfPregnancy } from '@vylo/profile/public/can-be-pregnant';
import { selectPerson, selectProfile } from '@vylo/profile/public/profile.selectors';
import { isSomebodyElse } from '@vylo/profile/public/person';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import {
  type OtherDataForm,
  type UserHealthForm,
  changedAnswers,
  joinConditions,
  typedAnswers,
} from '@vylo/profile/widgets/questionnaire/health-form';
import { HealthQuestionnaireComponent } from '@vylo/profile/widgets/questionnaire/questionnaire.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PrescriptionActions } from '../../public/prescription.actions';
import type { PharmacyQuestionnaire } from '../../public/prescription-order';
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
    <!-- The forms stay the same objects, so their state is read here each time. -->
    @let answers = allAnswers();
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
          [isForOther]="!!otherPatient()"
          [showPregnancyQuestions]="canBePregnant()"
          [known]="known()"
          [typed]="typed"
          [questionnaireTextForTakingMedication]="questions().takingMedicationsNotObtainedThroughUs"
          (userFormOutput)="healthForm.set($event); rememberTyped()"
          (otherDataFormOutput)="otherDataForm.set($event); rememberTyped()"
        />
        <div>
          <vylo-checkbox
            required
            [label]="confirmation()"
            [checked]="isAccurate()"
            (vyloChange)="isAccurate.set($event)"
          />
          @if (canBeSaved()) {
            <vylo-checkbox
              [label]="labels.saveData"
              [checked]="isSavedToProfile()"
              (vyloChange)="isSavedToProfile.set($event)"
            />
          }
        </div>
        @if (!answers) {
          <vylo-notice type="info" [infoText]="labels.unanswered" />
        }
      } @else {
        <vylo-missing-prescription />
      }
      <vylo-button
        [buttonRouterLink]="['/prescription/delivery/confirm', prescriptionId]"
        [buttonText]="texts().common.actions.next"
        [disabled]="!isAccurate() || !answers"
        (buttonClick)="keep(answers)"
      />
    </vylo-page-frame>
  `,
})
export class PrescriptionDeliveryQuestionnairePage {
  private readonly store = inject(Store);
  private readonly page = injectPagePrescription();
  private readonly profile = this.store.selectSignal(selectProfile);
  private readonly user = this.store.selectSignal(selectPerson);

  protected readonly texts = injectTexts();
  protected readonly escapeHtml = escapeHtml;
  protected readonly prescriptionId = this.page.id;
  protected readonly prescription = this.page.prescription;
  protected readonly otherPatient = injectOtherPatient(this.prescription);
  private readonly birthDate = computed(() => this.prescription()?.patient?.birthDate);
  /** Of somebody else the profile knows nothing. A name may be missing, and father and son may share one. */
  protected readonly known = computed((): Partial<UserProfile> => {
    const profile = this.profile();
    const born = this.birthDate()?.slice(0, 10);
    const isUser = !this.otherPatient() && (!born || born === profile?.birthdate?.slice(0, 10));
    // The profile doesn't know what comes from which pharmacy.
    return isUser ? { ...profile, takeMedicaments: null } : {};
  });
  protected readonly canBePregnant = computed(
    () => this.known().gender !== 'm' && isAgeOfPregnancy(this.birthDate() ?? this.known().birthdate),
  );
  protected readonly typed = this.store.selectSignal(selectPrescriptionDeliveryOrder)()?.typedAnswers ?? {};
  protected readonly questions = computed(() => {
    const { questions, questionsForOther } = this.texts().auth.healthInformation;
    return this.otherPatient() ? questionsForOther : questions;
  });
  protected readonly confirmation = computed(() => {
    const { confirmation, confirmationForOther } = this.texts().wallet.prescription.questions;
    const patient = this.otherPatient();
    return patient ? fillPlaceholders(confirmationForOther, { patient }) : confirmation;
  });
  protected readonly healthForm = signal<UserHealthForm | undefined>(undefined);
  protected readonly otherDataForm = signal<OtherDataForm | undefined>(undefined);
  protected readonly isAccurate = signal(false);
  protected readonly isSavedToProfile = signal(false);
  /** Never a child's, even if its prescription has no name. */
  protected readonly canBeSaved = computed(
    () => !isSomebodyElse(this.prescription()?.patient ?? {}, this.user()),
  );

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }

  protected rememberTyped(): void {
    const [health, other] = [this.healthForm(), this.otherDataForm()];
    if (!health || !other || (health.pristine && other.pristine)) return;
    const { prescriptionId } = this;
    const answers = { ...typedAnswers(health), ...typedAnswers(other) };
    this.store.dispatch(PrescriptionActions.deliveryQuestionnaireTyped({ prescriptionId, answers }));
  }

  /** Nothing, while one is missing. */
  protected allAnswers(): PharmacyQuestionnaire | undefined {
    const [health, other] = [this.healthForm(), this.otherDataForm()];
    if (!health?.valid || !other) return undefined;
    const { height, weight, takeMedicaments, allergicMedicaments } = health.getRawValue();
    const conditions = joinConditions(health);
    const { expectedDateOfBirth, ...pregnancy } = this.canBePregnant() ? aboutPregnancy(other) : NOT_ASKED;
    const answers = { height, weight, takeMedicaments, allergicMedicaments, conditions, ...pregnancy };
    return isComplete(answers) ? { ...answers, expectedDateOfBirth } : undefined;
  }

  protected keep(pharmacyQuestionnaire: PharmacyQuestionnaire | undefined): void {
    const health = this.healthForm();
    if (!pharmacyQuestionnaire || !health) return;
    const isForProfile = this.isSavedToProfile() && this.canBeSaved();
    this.store.dispatch(
      PrescriptionActions.deliveryQuestionnaireUpdated({
        prescriptionId: this.prescriptionId,
        pharmacyQuestionnaire,
        forProfile: isForProfile ? changedAnswers(health, ['height', 'weight', 'allergicMedicaments']) : null,
      }),
    );
  }
}

const NOT_ASKED = { pregnant: false, expectedDateOfBirth: null, breastfeeding: false };

/** The date stays in the form when the answer changes to no, and may be half typed. */
function aboutPregnancy(form: OtherDataForm) {
  const { pregnant, expectedDateOfBirth, breastfeeding } = form.getRawValue();
  const isDateKnown = pregnant && parseSwissDate(expectedDateOfBirth) !== null;
  return { pregnant, expectedDateOfBirth: isDateKnown ? expectedDateOfBirth : null, breastfeeding };
}

type Complete<T> = T & { [Field in keyof T]: NonNullable<T[Field]> };
const isComplete = <T extends object>(answers: T): answers is Complete<T> =>
  !Object.values(answers).includes(null);
