/*
 * Builds the summary that a person confirms before booking, checks the answer to it and words the
 * end of a flow. One table, REQUIREMENTS, says per flow type which fields are asked for; summaryOf
 * sends its entry to the app, and isComplete reads it again for the comment, the address and the
 * extra question. successOf and failureFor give the closing steps that the engine keeps as the
 * flow's end.
 */
import type {
  FlowStep,
  FlowSummary,
  FlowSummaryAnswer,
  FlowType,
} from '../../src/app/booking/public/flow.ts';
import type { Account } from '../accounts.ts';
import { type Text, say } from '../texts.ts';
import texts from './booking-texts.json' with { type: 'json' };
import { type Offer, type RunningFlow, servicesOf } from './running-flow.ts';

/** For an appointment that only moves. */
const NOTHING_MORE: FlowSummary['requirements'] = {
  commentRequirement: 'hidden',
  genderRequirement: 'hidden',
  addressRequirement: 'hidden',
  insuranceCardNumberRequirement: 'hidden',
};

/**
 * The Record type covers each FlowType, so a new one doesn't compile until its requirements are
 * given here.
 */
const REQUIREMENTS: Record<FlowType, FlowSummary['requirements']> = {
  ONEDOC_DOCTOR_CREATE: {
    commentRequirement: 'optional',
    genderRequirement: 'required',
    addressRequirement: 'required',
    insuranceCardNumberRequirement: 'optional',
    showPersonalDetails: true,
  },
  GOSCHEDULE_DOCTOR_CREATE: {
    commentRequirement: 'required',
    genderRequirement: 'hidden',
    addressRequirement: 'hidden',
    insuranceCardNumberRequirement: 'hidden',
    extraQuestionRequirement: 'required',
    showPersonalDetails: true,
  },
  ONEDOC_PHARMACY_CREATE: {
    commentRequirement: 'hidden',
    genderRequirement: 'hidden',
    addressRequirement: 'required',
    insuranceCardNumberRequirement: 'hidden',
    showPersonalDetails: true,
  },
  ONEDOC_DOCTOR_UPDATE: NOTHING_MORE,
  ONEDOC_PHARMACY_UPDATE: NOTHING_MORE,
};

/** Who runs the booking service. */
export const providedBy = ({ type }: RunningFlow): string =>
  type === 'GOSCHEDULE_DOCTOR_CREATE' ? 'Virazede' : 'OneDoc';

export function summaryOf(flow: RunningFlow, offer: Offer | undefined, account: Account): FlowSummary {
  const tell = (text: Text) => say(text, account.profile.language);
  // The offer can be missing, so the texts fall back to empty ones instead of failing; video and
  // remote then stay undefined and drop out of the JSON.
  const { name = '', address, serviceType = '', video, remote } = offer ?? {};
  // One vaccination among several services is enough for the conditions to show.
  const isVaccination = servicesOf(flow.start).some((service) => service.startsWith('VACCINATION_'));
  return {
    providerName: providedBy(flow),
    name,
    address: address ?? { street: '', zipCode: '', city: '' },
    serviceType,
    video,
    remote,
    start: flow.answers.chooseSlot?.answer ?? '',
    thirdPersonBookingAllowed:
      flow.type === 'ONEDOC_DOCTOR_CREATE' || flow.type === 'GOSCHEDULE_DOCTOR_CREATE',
    contactDetails: { email: account.email, phone: account.profile.phoneNumber ?? '' },
    preBookConditions: isVaccination
      ? {
          title: tell(texts.beforeVisit),
          description: tell(texts.beforeVisitText),
          checkboxText: tell(texts.beforeVisitAgreed),
        }
      : undefined,
    extraQuestion:
      flow.type === 'GOSCHEDULE_DOCTOR_CREATE'
        ? {
            questionText: tell(texts.beenThere),
            options: [
              { label: tell(texts.yes), value: 'yes' },
              { label: tell(texts.no), value: 'no' },
            ],
          }
        : undefined,
    requirements: REQUIREMENTS[flow.type],
  };
}

/** Whether everything was said that the summary had asked for. */
export function isComplete(
  type: FlowType,
  { comment, thirdPerson, userNewData, existingClient }: FlowSummaryAnswer,
) {
  // For a moved appointment all three are hidden, so any answer is complete.
  const { commentRequirement, addressRequirement, extraQuestionRequirement } = REQUIREMENTS[type];
  // When somebody else is booked for, that person's address counts and userNewData is ignored.
  // With neither, all parts are undefined and a required address fails.
  const { street, zipCode, city } = thirdPerson ?? userNewData ?? {};
  // A required address needs all three parts; street and city without zipCode aren't enough. For
  // the extra question only null means unanswered, so false counts as an answer too.
  return (
    (commentRequirement !== 'required' || Boolean(comment)) &&
    (addressRequirement !== 'required' || Boolean(street && zipCode && city)) &&
    (extraQuestionRequirement !== 'required' || existingClient !== null)
  );
}

/**
 * Types that end in _UPDATE are told that the appointment was moved, the others that it was
 * booked.
 */
export function successOf({ type }: RunningFlow, account: Account): FlowStep<'SUCCESS'> {
  const tell = (text: Text) => say(text, account.profile.language);
  return {
    stepId: 'success',
    stepType: 'SUCCESS',
    data: {
      title: tell(texts.appointment),
      bodyTitle: tell(type.endsWith('_UPDATE') ? texts.moved : texts.booked),
      bodyText: tell(texts.inDossier),
      closeButtonText: tell(texts.toDoctor),
      showPushInfo: true,
    },
  };
}

/**
 * The engine answers later posts to an ended flow with this same step, so another try needs a new
 * flow.
 */
export function failureFor(account: Account): FlowStep<'FAILURE'> {
  const tell = (text: Text) => say(text, account.profile.language);
  return {
    stepId: 'failure',
    stepType: 'FAILURE',
    data: {
      title: tell(texts.appointment),
      bodyTitle: tell(texts.notBooked),
      bodyText: tell(texts.callInstead),
      buttonText: tell(texts.back),
    },
  };
}
