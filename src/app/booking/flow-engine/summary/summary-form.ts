import { FormBuilder, type ValidatorFn, Validators } from '@angular/forms';
import { pointOutErrors } from '@vylo/core/forms/form-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { getFullName } from '@vylo/identity/public/person-names';
import { validateInsuranceCardNumber } from '@vylo/profile/public/insurance-card-number-rules';
import { type Person, isSomebodyElse } from '@vylo/profile/public/person';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { type FlowSummary, type FlowSummaryAnswer, Requirement } from '../../public/flow';
import type { GenericAppointment } from '../../public/generic-appointment';

export const MAX_COMMENT_LENGTH = 300;

export type SummaryForm = ReturnType<typeof createSummaryForm>;

/** Nobody could mend what is hidden, so no rule holds for it. */
function rulesFor(requirement: Requirement | undefined, rules: ValidatorFn[] = []): ValidatorFn[] {
  if (requirement === Requirement.HIDDEN) return [];
  return requirement === Requirement.REQUIRED ? [Validators.required, ...rules] : rules;
}

/** Whom an appointment is for that is being moved, unless it is the user's own or names nobody. */
export function otherPatient(
  moved: GenericAppointment | null,
  user: Person,
): FlowSummary['thirdPerson'] | undefined {
  const { firstName, lastName, birthdate, gender } = moved?.patient ?? {};
  const name = getFullName(firstName, lastName);
  if (!name || !isSomebodyElse({ name, birthDate: birthdate }, user)) return undefined;
  return { firstName, lastName, birthDate: birthdate?.slice(0, 10), gender };
}

/**
 * What the provider wants to know, begun with what the provider and the profile know already. Of another patient,
 * whose appointment is being moved, the profile knows nothing. What the practice was told of it stays.
 */
export function createSummaryForm(
  summary: FlowSummary | undefined,
  profile: UserProfile | undefined,
  other?: FlowSummary['thirdPerson'],
  toldBefore = '',
) {
  const builder = new FormBuilder().nonNullable;
  const { userNewData, requirements = {} } = summary ?? {};
  const thirdPerson = { ...summary?.thirdPerson, ...other };
  const { addressRequirement: address, insuranceCardNumberRequirement: card } = requirements;
  const homeFields = (
    known: FlowSummary['userNewData'],
    home: Partial<UserProfile> | undefined,
    cardNumber?: string | null,
  ) => ({
    street: builder.control(known?.street || home?.street || '', rulesFor(address, FormValidators.street)),
    zipCode: builder.control(known?.zipCode || home?.zipCode || '', rulesFor(address, FormValidators.zip)),
    city: builder.control(known?.city || home?.city || '', rulesFor(address, FormValidators.city)),
    cardNumber: builder.control(
      known?.cardNumber || cardNumber || '',
      rulesFor(card, [validateInsuranceCardNumber]),
    ),
  });

  const form = builder.group({
    additionalComment: [
      summary?.comment || toldBefore,
      rulesFor(requirements.commentRequirement, [Validators.maxLength(MAX_COMMENT_LENGTH)]),
    ],
    bookingForThirdPerson: false,
    thirdPersonForm: builder.group({
      firstName: [thirdPerson.firstName ?? '', [Validators.required, FormValidators.whitespace]],
      lastName: [thirdPerson.lastName ?? '', [Validators.required, FormValidators.whitespace]],
      birthDate: [thirdPerson.birthDate ?? '', [Validators.required, ...FormValidators.validBirthdate]],
      gender: [thirdPerson.gender ?? '', rulesFor(requirements.genderRequirement)],
      ...homeFields(thirdPerson, other ? undefined : profile),
    }),
    userNewDataForm: builder.group(homeFields(userNewData, profile, profile?.basicInsurance?.cardId)),
    extraQuestion: [
      null as string | null,
      rulesFor(summary?.extraQuestion && requirements.extraQuestionRequirement),
    ],
  });
  const { bookingForThirdPerson, thirdPersonForm, userNewDataForm } = form.controls;
  [thirdPersonForm, userNewDataForm].forEach(pointOutErrors);
  bookingForThirdPerson.valueChanges.subscribe((isForOther) => {
    thirdPersonForm[isForOther ? 'enable' : 'disable']();
    userNewDataForm[isForOther ? 'disable' : 'enable']();
  });
  bookingForThirdPerson.setValue(Boolean(other));
  return form;
}

export function toSummaryAnswer(form: SummaryForm): FlowSummaryAnswer {
  const { additionalComment, bookingForThirdPerson, thirdPersonForm, userNewDataForm, extraQuestion } =
    form.getRawValue();
  return {
    comment: additionalComment,
    thirdPerson: bookingForThirdPerson ? withPlainCardNumber(thirdPersonForm) : null,
    userNewData: bookingForThirdPerson ? null : withPlainCardNumber(userNewDataForm),
    existingClient: extraQuestion,
  };
}

/** People type it in groups, as it stands on the card. */
const withPlainCardNumber = <T extends { cardNumber: string }>(person: T): T => ({
  ...person,
  cardNumber: person.cardNumber.replace(/\s/g, ''),
});
