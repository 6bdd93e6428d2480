import { FormControl, FormGroup, Validators } from '@angular/forms';
import { FormValidators } from '@vylo/core/forms/form-validators';
import type { UserProfile } from '@vylo/profile/public/user-profile';

/** What a pharmacist asks for. The values also name the controls, the texts and what the profile holds. */
export const PreExistingCondition = {
  DIABETES: 'diabetes',
  HYPERTENSION: 'hypertension',
  BLOOD_COAGULATION_DISORDERS: 'bloodCoagulationDisorders',
  BRONCHIAL_ASTHMA: 'bronchialAsthma',
  CARDIOVASCULAR_DISEASES: 'cardiovascularDiseases',
  LIVER_DISEASE: 'liverDisease',
  KIDNEY_DISEASES: 'kidneyDiseases',
  OTHER: 'other',
} as const;
export type PreExistingCondition = (typeof PreExistingCondition)[keyof typeof PreExistingCondition];

export const preExistingConditions = Object.values(PreExistingCondition);

export type UserHealthForm = ReturnType<typeof createUserHealthForm>;
export type OtherDataForm = ReturnType<typeof createOtherDataForm>;
/** What somebody has answered, by the names of the controls. */
export type TypedAnswers = Readonly<Record<string, unknown>>;

/** Null: nobody has answered yet. */
const answer = () => new FormControl<boolean | null>(null);
const tick = () => new FormControl(false, { nonNullable: true });

export function createUserHealthForm() {
  const conditions = preExistingConditions.map((condition) => [condition, tick()]);
  return new FormGroup({
    height: new FormControl<number | null>(null, [Validators.required, ...FormValidators.height]),
    weight: new FormControl<number | null>(null, [Validators.required, ...FormValidators.weight]),
    gender: new FormControl<'m' | 'f' | null>(null),
    ...(Object.fromEntries(conditions) as Record<PreExistingCondition, FormControl<boolean>>),
    noConditions: tick(),
    allergicMedicaments: answer(),
    takeMedicaments: answer(),
  });
}

/** No profile knows of these. */
export const createOtherDataForm = () =>
  new FormGroup({
    pregnant: answer(),
    /** yyyy-MM-dd */
    expectedDateOfBirth: new FormControl<string | null>(null),
    breastfeeding: answer(),
  });

/** What somebody has answered here stays. An empty list of conditions may mean that nobody was asked. */
export function followProfile(form: UserHealthForm, profile: Partial<UserProfile>): void {
  const ticked = profile.conditions?.split(',') ?? [];
  const { height = null, weight = null, gender = null } = profile;
  const { allergicMedicaments = null, takeMedicaments = null } = profile;
  const known = {
    height,
    weight,
    gender,
    ...Object.fromEntries(preExistingConditions.map((condition) => [condition, ticked.includes(condition)])),
    allergicMedicaments,
    takeMedicaments,
  };
  for (const [name, value] of Object.entries(known)) {
    const control = form.get(name);
    if (control?.pristine && control.value !== value) control.setValue(value);
  }
  const { noConditions } = form.controls;
  if (noConditions.value && joinConditions(form)) noConditions.setValue(false);
}

export const typedAnswers = ({ controls }: FormGroup): TypedAnswers =>
  Object.fromEntries(
    Object.entries(controls)
      .filter(([, { dirty }]) => dirty)
      .map(([name, { value }]): [string, unknown] => [name, value]),
  );

export function typeAgain(form: FormGroup, typed: TypedAnswers): void {
  for (const [name, value] of Object.entries(typed)) {
    const control = form.get(name);
    control?.setValue(value);
    control?.markAsDirty();
  }
}

/** As the profile and an order keep them: the ticked ones, joined by commas. Null: nobody has answered yet. */
export function joinConditions({ controls }: UserHealthForm): string | null {
  const ticked = preExistingConditions.filter((condition) => controls[condition].value);
  return ticked.length > 0 || controls.noConditions.value ? ticked.join(',') : null;
}

type SingleAnswer = 'height' | 'weight' | 'allergicMedicaments' | 'takeMedicaments';

/** For the profile, where the rest may be newer by now. All illnesses are one answer. */
export function changedAnswers(form: UserHealthForm, singleOnes: SingleAnswer[]): Partial<UserProfile> {
  const { controls } = form;
  const changed = singleOnes.filter((name) => controls[name].dirty);
  return {
    ...Object.fromEntries(changed.map((name) => [name, controls[name].value])),
    ...(controls.noConditions.dirty && { conditions: joinConditions(form) ?? '' }),
  };
}
