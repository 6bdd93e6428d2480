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

interface PregnancyAnswers {
  pregnant: boolean | null;
  /** yyyy-MM-dd */
  expectedDateOfBirth: string | null;
  breastfeeding: boolean | null;
}

/** What the questions begin with. */
export type KnownAnswers = Partial<UserProfile & PregnancyAnswers>;

const answer = (value: boolean | null = false) => new FormControl(value ?? false, { nonNullable: true });

export function createUserHealthForm(known: KnownAnswers = {}) {
  const ticked = known.conditions?.split(',') ?? [];
  const conditions = preExistingConditions.map((condition) => [
    condition,
    answer(ticked.includes(condition)),
  ]);
  return new FormGroup({
    height: new FormControl(known.height ?? null, [Validators.required, ...FormValidators.height]),
    weight: new FormControl(known.weight ?? null, [Validators.required, ...FormValidators.weight]),
    gender: new FormControl(known.gender ?? ('' as const), { nonNullable: true }),
    ...(Object.fromEntries(conditions) as Record<PreExistingCondition, FormControl<boolean>>),
    allergicMedicaments: answer(known.allergicMedicaments),
    takeMedicaments: answer(known.takeMedicaments),
  });
}

export const createOtherDataForm = (known: KnownAnswers = {}) =>
  new FormGroup({
    pregnant: answer(known.pregnant),
    expectedDateOfBirth: new FormControl(known.expectedDateOfBirth ?? null),
    breastfeeding: answer(known.breastfeeding),
  });

/** As the profile and an order keep them: the ticked ones, joined by commas. */
export const joinConditions = (form: UserHealthForm): string =>
  preExistingConditions.filter((condition) => form.controls[condition].value).join(',');
