import { FormBuilder, Validators } from '@angular/forms';
import { pointOutErrors } from '@vylo/core/forms/form-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { TypedAddresses } from '../../public/prescription-order';

const { required } = Validators;
const NAME = [required, FormValidators.whitespace, FormValidators.noAngleBrackets];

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
  form.controls.home.patchValue(home);
  for (const field of HOME) if (home[field] !== undefined) form.controls.home.controls[field].markAsDirty();
}

/** Where nothing was typed at home the profile counts, which may change, or not have come yet. */
export function typedAddresses(form: DeliveryAddressForm): TypedAddresses {
  const { home, ...others } = form.getRawValue();
  return {
    ...others,
    home: Object.fromEntries(keptAtHome(form.controls.home).map((field) => [field, home[field]])),
  };
}

/** What the user has typed stays, and what comes from the profile does not count as typed. */
export function fillInHome(home: RecipientForm, profile: Partial<UserProfile>): void {
  const kept: readonly string[] = keptAtHome(home);
  for (const field of ['firstName', 'lastName', ...HOME] as const) {
    if (!kept.includes(field)) home.controls[field].setValue(profile[field] ?? '', { emitEvent: false });
  }
}

/** An address is one answer: a typed street may not exist in the town that the profile names now. */
const keptAtHome = ({ controls }: RecipientForm) => (HOME.some((field) => controls[field].dirty) ? HOME : []);
