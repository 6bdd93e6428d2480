import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { parseSwissDate } from '@vylo/core/dates/date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PrescriptionActions } from '../../public/prescription.actions';
import {
  type OtherDataForm,
  type UserHealthForm,
  joinConditions,
} from '@vylo/profile/widgets/questionnaire/health-form';
import { HealthQuestionnaireComponent } from '@vylo/profile/widgets/questionnaire/questionnaire.component';

/** What the pharmacist has to know before sending anything. */
@Component({
  selector: 'vylo-prescription-delivery-questionnaire',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    HealthQuestionnaireComponent,
    NoticeComponent,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().wallet.prescription.questions;
    <vylo-page-frame largeTitle defaultHref="/" confirmClose [title]="labels.title" (leave)="abort()">
      <vylo-notice type="info" [infoText]="labels.info" />
      <vylo-questionnaire
        showPregnancyQuestions
        [questionnaireTextForTakingMedication]="
          texts().auth.healthInformation.questions.takingMedicationsNotObtainedThroughUs
        "
        (userFormOutput)="healthForm.set($event)"
        (otherDataFormOutput)="otherDataForm.set($event)"
      />
      <div>
        <vylo-checkbox
          [label]="labels.confirmation"
          [checked]="isAccurate()"
          (vyloChange)="isAccurate.set($event)"
        />
        <vylo-checkbox
          [label]="labels.saveData"
          [checked]="isSavedToProfile()"
          (vyloChange)="isSavedToProfile.set($event)"
        />
      </div>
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

  protected readonly prescriptionId = inject(ActivatedRoute).snapshot.paramMap.get('prescriptionId') ?? '';
  protected readonly texts = injectTexts();
  protected readonly healthForm = signal<UserHealthForm | undefined>(undefined);
  protected readonly otherDataForm = signal<OtherDataForm | undefined>(undefined);
  protected readonly isAccurate = signal(false);
  protected readonly isSavedToProfile = signal(false);

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }

  protected keep(): void {
    const [health, other] = [this.healthForm(), this.otherDataForm()];
    if (!health || !other) return;
    const { height, weight, takeMedicaments, allergicMedicaments } = health.getRawValue();
    if (height === null || weight === null) return;
    const answers = {
      height,
      weight,
      takeMedicaments,
      allergicMedicaments,
      conditions: joinConditions(health),
    };
    this.store.dispatch(
      PrescriptionActions.deliveryQuestionnaireUpdated({
        pharmacyQuestionnaire: { ...answers, ...aboutPregnancy(other) },
        forProfile: this.isSavedToProfile() ? answers : null,
      }),
    );
  }
}

/** The date stays in the form when the answer changes to no, and may be half typed. */
function aboutPregnancy(form: OtherDataForm) {
  const { pregnant, expectedDateOfBirth, breastfeeding } = form.getRawValue();
  const isDateKnown = pregnant && parseSwissDate(expectedDateOfBirth) !== null;
  return { pregnant, expectedDateOfBirth: isDateKnown ? expectedDateOfBirth : null, breastfeeding };
}
