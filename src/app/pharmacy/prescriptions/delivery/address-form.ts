import { FormBuilder, Validators } from '@angular/forms';
import { pointOutErrors } from '@vylo/core/forms/form-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { TypedAddresses } from '../../public/prescription-order';

const { required } = Validators;
const NAME = [required, FormValidators.whitespace, FormValidators.noAngleBrackets];

const OWN_NAME = ['firstName', 'lastName'] as const;
const HOME = ['street', 'zipCode', 'city'] as const;

export type DeliveryAddressForm = ReturnType<typeof createDeliveryAddressForm>;
export type RecipientForm = DeliveryAddressForm['controls']['home'];

/** Where the bill goes and, if that is another place, the parcel. */
export function createDeliveryAddressForm(profile: Partial<UserProfile> = {}, typed?: TypedAddresses) {
  const builder = new FormBuilder().nonNullable;
  const recipient = () =>
    builder.group({
      firstName: ['', NAME],
      lastName: ['', NAME],
      street: ['', [required, ...FormValidators.street]],
      zipCode: ['', [required, ...FormValidators.zip]],
      city: ['', [required, ...FormValidators.city]],
    });
  const form = builder.group({
    home: recipient(),
    saveToProfile: false,
    isSentHome: true,
    other: recipient(),
  });
  const { home, isSentHome, other } = form.controls;
  // The user's own name is changed in the profile.
  home.controls.firstName.disable();
  home.controls.lastName.disable();
  fillInHome(home, profile);
  pointOutErrors(home);
  other.disable();
  isSentHome.valueChanges.subscribe((isHome) => other[isHome ? 'disable' : 'enable']());
  if (typed) typeAgain(form, typed);
  return form;
}

function typeAgain(form: DeliveryAddressForm, { home, ...others }: TypedAddresses): void {
  form.patchValue(others);
  if (!home) return;
  form.controls.home.patchValue(home);
  form.controls.home.markAsDirty();
}

/** Where nothing was typed at home the profile counts, which may change, or not have come yet. */
export function typedAddresses(form: DeliveryAddressForm): TypedAddresses {
  const { home, ...others } = form.getRawValue();
  const { street, zipCode, city } = home;
  return form.controls.home.dirty ? { ...others, home: { street, zipCode, city } } : others;
}

/** An address is one answer: a typed street may not exist in the town that the profile names now. */
export function fillInHome(home: RecipientForm, profile: Partial<UserProfile>): void {
  for (const field of home.dirty ? OWN_NAME : [...OWN_NAME, ...HOME]) {
    home.controls[field].setValue(profile[field] ?? '', { emitEvent: false });
  }
}
