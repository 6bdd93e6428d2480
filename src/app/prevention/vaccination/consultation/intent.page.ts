import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store, createSelector } from '@ngrx/store';
import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { AppointmentHolderComponent } from '@vylo/ui/choices/appointment-holder/appointment-holder.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { VaccinationConsultationIntent } from '../../public/vaccination-consultation';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectAppointmentHolder, selectIntent } from '../../public/vaccination-consultation.store';
import { ConsultationPageComponent } from './consultation-page.component';
import { VaccinationFaqSegmentComponent } from './faq-segment.component';
import { fillFrom } from './question-forms';

const FOR_ME: AppointmentHolderValue = {
  someoneElse: false,
  firstName: '',
  lastName: '',
  dateOfBirth: '',
  gender: null,
};
const INTENTS = ['TRAVELLING', 'PRESCRIPTION', 'CHECK', 'FAQ', 'OTHER'] as const;

/** For whom the consultation is, and what about. */
@Component({
  selector: 'vylo-vaccination-consultation-intent',
  imports: [
    AppointmentHolderComponent,
    CardComponent,
    ConsultationPageComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    VaccinationFaqSegmentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().vaccination.consultation.intent;
    <vylo-consultation-page
      [heading]="texts().vaccination.consultation.steps.step1.title"
      defaultHref="/vaccination/services"
      [isIncomplete]="form.invalid"
      (next)="goOn()"
    >
      <form class="stack" [formGroup]="form">
        <p>{{ texts().common.form.label.mandatoryFieldHint }}</p>
        <vylo-appointment-holder formControlName="appointmentHolder" showGender />
        <h2>{{ words.concern }}<span aria-hidden="true">&nbsp;*</span></h2>
        <vylo-card>
          <vylo-radio-group
            formControlName="intent"
            [attr.aria-label]="words.concern"
            [options]="intents()"
          />
        </vylo-card>
      </form>
      @if (form.controls.intent.value; as intent) {
        <vylo-vaccination-consultation-faq-segment [intent]="intent" />
      }
    </vylo-consultation-page>
  `,
})
export class VaccinationIntentPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly form = new FormGroup({
    appointmentHolder: new FormControl(FOR_ME, { nonNullable: true, validators: Validators.required }),
    intent: new FormControl<VaccinationConsultationIntent | null>(null, Validators.required),
  });
  protected readonly intents = computed(() =>
    INTENTS.map((key) => ({
      value: VaccinationConsultationIntent[key],
      label: this.texts().vaccination.consultation.intent.intents[key],
    })),
  );

  constructor() {
    const selectKept = createSelector(selectAppointmentHolder, selectIntent, (appointmentHolder, intent) => ({
      appointmentHolder,
      intent,
    }));
    fillFrom(this.form, this.store.selectSignal(selectKept));
  }

  protected goOn(): void {
    const { appointmentHolder, intent } = this.form.getRawValue();
    this.store.dispatch(
      VaccinationConsultationActions.setIntent({
        appointmentHolder: appointmentHolder.someoneElse ? appointmentHolder : FOR_ME,
        intent,
      }),
    );
  }
}
