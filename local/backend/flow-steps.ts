/*
 * Defines which steps each flow type has, what each step asks and which offer the flow is about.
 * The order in STEPS is the order in which the engine leads through them. offerOf derives the
 * offer from the start data and the answers so far, and ask words the question of one step in the
 * person's language. No flow state is stored here, so each call reflects the answers given by
 * then.
 */
import type { FlowStep, FlowType } from '../../src/app/booking/public/flow.ts';
import pharmacyTexts from '../../src/app/pharmacy/texts.json' with { type: 'json' };
import type { Account } from '../accounts.ts';
import { type Text, say } from '../texts.ts';
import texts from './booking-texts.json' with { type: 'json' };
import { addressOf, genericAppointments } from './booking.ts';
import { providedBy, summaryOf } from './flow-summary.ts';
import { PHARMACIES } from './pharmacy-samples.ts';
import { PROVIDERS } from './providers.ts';
import { type Offer, type RunningFlow, type StepId, servicesOf } from './running-flow.ts';
import { freeSlots } from './slots.ts';

/**
 * Moving an appointment skips the choice of a service or pharmacy, as the appointment already
 * settles both.
 */
const STEPS: Record<FlowType, StepId[]> = {
  ONEDOC_DOCTOR_CREATE: ['chooseServiceType', 'chooseSlot', 'summary'],
  GOSCHEDULE_DOCTOR_CREATE: ['concern', 'chooseServiceType', 'chooseSlot', 'summary'],
  ONEDOC_PHARMACY_CREATE: ['choosePharmacy', 'chooseSlot', 'summary'],
  ONEDOC_DOCTOR_UPDATE: ['chooseSlot', 'summary'],
  ONEDOC_PHARMACY_UPDATE: ['chooseSlot', 'summary'],
};

const NAMES = new Map<string, { title: Text }>(Object.entries(pharmacyTexts.pharmacy.services));

/** Who comes from a pharmacy's own page has chosen it already. */
export const stepsOf = ({ type, start }: Pick<RunningFlow, 'type' | 'start'>): StepId[] =>
  STEPS[type].filter((id) => id !== 'choosePharmacy' || !start.oneDocId);

/** Nothing as long as it cannot be told. */
export function offerOf({ type, start, answers }: RunningFlow, account: Account): Offer | undefined {
  const { language } = account.profile;
  // The sources are tried in a fixed order: an existing appointment, then a doctor, then a
  // pharmacy. An appointment that is gone gives undefined at once and doesn't fall through to the
  // others.
  if (start.appointmentId) {
    const appointment = genericAppointments.find(account, start.appointmentId);
    return (
      appointment && {
        ...appointment,
        providerId: appointment.doctorId ?? appointment.pharmacyId?.hpdId ?? '',
      }
    );
  }
  const doctor = PROVIDERS.find(({ id }) => id === start.practitionerId);
  if (doctor) {
    // Undefined until that step is answered; the offer then has an empty serviceType, and video
    // and remote are both false.
    const treatment = answers.chooseServiceType?.id;
    return {
      providerId: doctor.id,
      appointmentType: type === 'GOSCHEDULE_DOCTOR_CREATE' ? 'GOSCHEDULE_DOCTOR' : 'ONEDOC_DOCTOR',
      doctorId: doctor.id,
      name: doctor.practitioner?.name ?? doctor.organization.name,
      address: addressOf(doctor),
      serviceType: answers.chooseServiceType?.label ?? '',
      video: treatment === 'video',
      remote: treatment === 'phone',
    };
  }
  const oneDocId = start.oneDocId ?? answers.choosePharmacy?.id;
  // The first check matters while no pharmacy is chosen: oneDocId is undefined then and would
  // equal the missing oneDocId of a pharmacy that has none.
  const pharmacy = PHARMACIES.find((each) => each.oneDocId && each.oneDocId === oneDocId);
  const services = servicesOf(start);
  const [service] = services;
  if (!pharmacy || !service) return undefined;
  const { street = '', postalCode: zipCode = '', city = '' } = pharmacy.address ?? {};
  // serviceType names the services that have a title, joined by commas, while providedService
  // carries only the first service. Those without a title drop out, because flatMap removes the
  // empty list.
  return {
    providerId: pharmacy.id,
    appointmentType: 'ONEDOC_PHARMACY',
    name: pharmacy.name,
    address: { street, zipCode, city },
    serviceType: services
      .flatMap((each) => NAMES.get(each) ?? [])
      .map(({ title }) => say(title, language))
      .join(', '),
    providedService: service,
    pharmacyId: { hpdId: pharmacy.id },
  };
}

/** What a step asks now: slots are always fresh. */
export function ask(flow: RunningFlow, stepId: StepId, account: Account): FlowStep {
  const tell = (text: Text) => say(text, account.profile.language);
  const offer = offerOf(flow, account);
  // Each question is a function, so only the one asked for is built; free slots, for example,
  // aren't worked out for a summary.
  const asking: Record<StepId, () => FlowStep> = {
    concern: () => ({
      stepId,
      stepType: 'BUTTON_SELECT',
      data: { title: tell(texts.concern), options: [tell(texts.complaints), tell(texts.prevention)] },
    }),
    chooseServiceType: () => ({
      stepId,
      stepType: 'RADIO_SELECT',
      data: {
        title: tell(texts.treatment),
        subTitle: tell(texts.whichTreatment),
        options: Object.entries(texts.treatments).map(([id, name]) => ({
          id,
          label: tell(name),
          description: say(texts.minutes, account.profile.language, { minutes: '20' }),
        })),
      },
    }),
    // The options carry service ids and the prescription, not pharmacies; the id in the answer is
    // what offerOf compares with oneDocId.
    choosePharmacy: () => ({
      stepId,
      stepType: 'LOCATION_SELECT',
      data: {
        title: tell(texts.pharmacy),
        subtitle: tell(texts.whichPharmacy),
        options: servicesOf(flow.start).map((id) => ({ id, secondaryId: flow.start.prescriptionId })),
      },
    }),
    // A new pharmacy booking gets its slots at once, at most 60. The limit counts slots, not days,
    // so the last day may be incomplete. The calendar comes without options, and the refresh route
    // supplies them month by month.
    chooseSlot: () =>
      flow.type === 'ONEDOC_PHARMACY_CREATE'
        ? {
            stepId,
            stepType: 'DATETIME_SELECT',
            data: {
              title: tell(texts.when),
              options: byDay(freeSlots(account, offer?.providerId ?? '').slice(0, 60)),
              noAvailabilitiesText: tell(texts.noSlots),
            },
          }
        : { stepId, stepType: 'CALENDAR_SELECT', data: { title: tell(texts.when) } },
    summary: () => ({
      stepId,
      stepType: 'SUMMARY',
      data: {
        title: tell(texts.summary),
        nextButtonText: tell(texts.book),
        commentLabel: tell(texts.comment),
        vyloTermsAndCondition: true,
        externalTermsAndCondition: say(texts.providerTerms, account.profile.language, {
          provider: providedBy(flow),
        }),
        summary: summaryOf(flow, offer, account),
      },
    }),
  };
  return asking[stepId]();
}

/**
 * Groups by the first ten characters, the date: a slot starting with "2026-03-02T08" goes under
 * "2026-03-02". The order within a day stays as given.
 */
function byDay(slots: string[]): Record<string, string[]> {
  const days: Record<string, string[]> = {};
  for (const slot of slots) (days[slot.slice(0, 10)] ??= []).push(slot);
  return days;
}
