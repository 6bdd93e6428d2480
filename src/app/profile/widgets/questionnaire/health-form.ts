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

const answer = (value: boolean | null = false) => new FormControl(value ?? false, { nonNullable: true });

/** Starts with what the profile knows. */
export function createUserHealthForm(profile: Partial<UserProfile> = {}) {
  const known = profile.conditions?.split(',') ?? [];
  const conditions = preExistingConditions.map((condition) => [condition, answer(known.includes(condition))]);
  return new FormGroup({
    height: new FormControl(profile.height ?? null, [Validators.required, ...FormValidators.height]),
    weight: new FormControl(profile.weight ?? null, [Validators.required, ...FormValidators.weight]),
    gender: new FormControl(profile.gender ?? ('' as const), { nonNullable: true }),
    ...(Object.fromEntries(conditions) as Record<PreExistingCondition, FormControl<boolean>>),
    allergicMedicaments: answer(profile.allergicMedicaments),
    takeMedicaments: answer(profile.takeMedicaments),
  });
}

export const createOtherDataForm = () =>
  new FormGroup({
    pregnant: answer(),
    expectedDateOfBirth: new FormControl<string | null>(null),
    breastfeeding: answer(),
  });

/** As the profile and an order keep them: the ticked ones, joined by commas. */
export const joinConditions = (form: UserHealthForm): string =>
  preExistingConditions.filter((condition) => form.controls[condition].value).join(',');
