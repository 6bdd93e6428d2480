import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { InsuranceDetailsForm } from '@vylo/profile/widgets/insurance-card/insurance-details-form.component';

/** What the card registry needs to find somebody, as far as the profile knows it. */
export function injectDetailsForm(): InsuranceDetailsForm {
  const form = inject(NonNullableFormBuilder).group({
    insurerId: ['', Validators.required],
    insuranceCardNumber: ['', Validators.required],
    birthdate: ['', [Validators.required, ...FormValidators.validBirthdate]],
  });
  inject(Store)
    .select(selectProfile)
    .pipe(takeUntilDestroyed())
    .subscribe((profile) => fillUntouched(form, profile));
  return form;
}

/** The profile may arrive while somebody types. */
function fillUntouched(form: InsuranceDetailsForm, profile: UserProfile | undefined): void {
  const { insurerId, cardId } = profile?.basicInsurance ?? {};
  const known = Object.entries({ insurerId, insuranceCardNumber: cardId, birthdate: profile?.birthdate })
    .filter(([name]) => form.get(name)?.untouched)
    .map(([name, value]) => [name, value ?? '']);
  form.patchValue(Object.fromEntries(known));
}
