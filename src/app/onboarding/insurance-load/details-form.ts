import { inject } from '@angular/core';
import { NonNullableFormBuilder, Validators } from '@angular/forms';
import { FormValidators } from '@vylo/core/forms/form-validators';
import type { UserProfile } from '@vylo/onboarding/public/user-profile';
import type { InsuranceDetailsForm } from '@vylo/onboarding/widgets/insurance-card/insurance-details-form.component';

/** What the card registry needs to find somebody. */
export const injectDetailsForm = (): InsuranceDetailsForm =>
  inject(NonNullableFormBuilder).group({
    insurerId: ['', Validators.required],
    insuranceCardNumber: ['', Validators.required],
    birthdate: ['', [Validators.required, ...FormValidators.validBirthdate]],
  });

/** Leaves alone what the user has touched: the profile may arrive while somebody types. */
export function fillFromProfile(form: InsuranceDetailsForm, profile: UserProfile | undefined): void {
  const { insurerId, cardId } = profile?.basicInsurance ?? {};
  const known = Object.entries({ insurerId, insuranceCardNumber: cardId, birthdate: profile?.birthdate })
    .filter(([name]) => form.get(name)?.untouched)
    .map(([name, value]) => [name, value ?? '']);
  form.patchValue(Object.fromEntries(known));
}
