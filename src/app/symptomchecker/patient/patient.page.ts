import { ChangeDetectionStrategy, Component, computed, effect, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { ageInYears } from '@vylo/core/dates/date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectName, selectProfile } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { AnswerCode } from '../public/chat-item';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { type PatientForm, PatientFormComponent, createPatientForm } from '../widgets/patient-form.component';

/** Asks whom the dialog is about. */
@Component({
  selector: 'vylo-symptomchecker-patient',
  imports: [
    ButtonComponent,
    CardComponent,
    IonContent,
    OptionComponent,
    OptionSelectorComponent,
    PageToolbarComponent,
    PatientFormComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './patient.page.html',
})
export class SymptomcheckerPatientPage {
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly profile = this.store.selectSignal(selectProfile);

  protected readonly texts = injectTexts();
  protected readonly name = this.store.selectSignal(selectName);
  /** The dialog's file may take its time: a second tap must not start it twice. */
  protected readonly isLeaving = computed(() => this.router.currentNavigation() !== null);
  protected readonly patient = signal<'me' | 'other' | undefined>(undefined);
  /** What the profile knows of the user is wrong, or not enough. */
  protected readonly hasNewData = signal(false);
  protected readonly ownForm = createPatientForm();
  protected readonly otherForm = createPatientForm();
  /** Such as "f, 34 years old", with the first letter of the gender in the user's language. */
  protected readonly details = computed(() => {
    const { genderMale, genderFemale, years } = this.texts().common.user;
    const { gender, birthdate } = this.profile() ?? {};
    const initial = (gender === 'm' ? genderMale : genderFemale).charAt(0);
    return `${initial}, ${ageInYears(birthdate ?? '')} ${years}`;
  });

  constructor() {
    // A link may open the page before the whole profile is there.
    effect(() => {
      const { birthdate, gender } = this.ownForm.controls;
      const profile = this.profile();
      if (!birthdate.value && profile?.birthdate) birthdate.setValue(profile.birthdate);
      if (!gender.value && profile?.gender) gender.setValue(profile.gender);
    });
  }

  /** Also for those who come back from a dialog: nothing of it may reach the next one. */
  ionViewWillEnter(): void {
    this.store.dispatch(SymptomcheckerActions.resetSymptomchecker());
  }

  protected chooseMe(): void {
    this.patient.set('me');
    if (!this.profile()?.birthdate || !this.profile()?.gender) this.hasNewData.set(true);
  }

  protected chooseOther(): void {
    this.patient.set('other');
    this.hasNewData.set(false);
  }

  protected startForMe(): void {
    this.store.dispatch(SymptomcheckerActions.startForMe());
  }

  protected startWithNewData(): void {
    const { saveInProfile } = this.ownForm.getRawValue();
    this.store.dispatch(
      SymptomcheckerActions.startForMeWithNewData({ ...enteredPatient(this.ownForm), saveInProfile }),
    );
  }

  protected startForOther(): void {
    const { name } = this.otherForm.getRawValue();
    this.store.dispatch(SymptomcheckerActions.startForOther({ ...enteredPatient(this.otherForm), name }));
  }
}

function enteredPatient(form: PatientForm) {
  const { birthdate, gender } = form.getRawValue();
  return { birthdate, gender: gender === 'm' ? AnswerCode.GENDER_M : AnswerCode.GENDER_F };
}
