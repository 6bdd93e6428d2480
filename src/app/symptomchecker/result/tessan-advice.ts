import { InsuranceModelId } from '@vylo/profile/public/insurer-registry';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { TimeFrameStatus } from '../public/assessment-detail';
import type { AdviceButton, AdviceRow, AdviceTable } from './advice-table';
import { type TriageOutcome, timeFrameTypeFor } from './triage-outcome';

const CALLS: readonly AdviceButton[] = ['BOOK_KURAVO_CALLBACK', 'CALL_TELMED'];
const PHARMACY: AdviceRow = ['tessan.all.pharmacy', 'SEARCH_PHARMACY'];
const NO_MODEL = 'tessan.noModel.all';

const practiceFirst = (model: 'homeDoctor' | 'hmo'): AdviceTable => ({
  emergency: [`tessan.${model}.emergency`, 'GATEKEEPER'],
  hospital: [`tessan.${model}.emergency`, 'GATEKEEPER'],
  'doctor.immediately': [`tessan.${model}.doctor`, 'GATEKEEPER', 'CALL_TELMED'],
  doctor: [`tessan.${model}.doctor`, 'GATEKEEPER', ...CALLS],
  callcenter: [`tessan.${model}.telmed`, ...CALLS],
  pharmacy: PHARMACY,
});

const models: Readonly<Record<string, AdviceTable>> = {
  [InsuranceModelId.standard]: {
    emergency: ['tessan.standard.callCenterEmergency', 'SEARCH_DOCTOR'],
    hospital: ['tessan.standard.callCenterEmergency', 'SEARCH_DOCTOR'],
    'doctor.immediately': ['tessan.standard.doctor', 'SEARCH_DOCTOR', 'CALL_TELMED'],
    doctor: ['tessan.standard.doctor', 'SEARCH_DOCTOR', ...CALLS],
    callcenter: ['tessan.standard.callCenterEmergency', ...CALLS],
    pharmacy: PHARMACY,
  },
  [InsuranceModelId.homeDoctor]: practiceFirst('homeDoctor'),
  [InsuranceModelId.hmo]: practiceFirst('hmo'),
  [InsuranceModelId.telmed]: {
    emergency: ['tessan.telmed.emergency', ...CALLS],
    hospital: ['tessan.telmed.emergency', 'MY_TESSAN', ...CALLS],
    'doctor.immediately': ['tessan.telmed.doctor', 'CALL_TELMED', 'SEARCH_DOCTOR'],
    doctor: ['tessan.telmed.doctor', 'CALL_TELMED', 'BOOK_KURAVO_CALLBACK', 'SEARCH_DOCTOR'],
    callcenter: ['tessan.telmed.callCenter', ...CALLS],
    pharmacy: PHARMACY,
  },
  [InsuranceModelId.quadrix]: {
    emergency: ['tessan.quadrix.emergency', ...CALLS],
    hospital: ['tessan.quadrix.emergency', 'MY_TESSAN', ...CALLS],
    'doctor.immediately': ['tessan.quadrix.doctor', 'GATEKEEPER', 'CALL_TELMED'],
    doctor: ['tessan.quadrix.doctor', 'GATEKEEPER', ...CALLS],
    callcenter: ['tessan.quadrix.callCenter', ...CALLS],
    pharmacy: PHARMACY,
  },
};

const withoutModel: AdviceTable = {
  emergency: [NO_MODEL, ...CALLS],
  hospital: [NO_MODEL, ...CALLS],
  doctor: [NO_MODEL, 'CALL_TELMED', 'SEARCH_DOCTOR'],
  callcenter: [NO_MODEL, ...CALLS],
  pharmacy: [NO_MODEL, 'SEARCH_PHARMACY'],
  other: [NO_MODEL],
};

export const tessanAdvice = ({ modelId }: BasicInsurance): AdviceTable =>
  models[modelId ?? ''] ?? withoutModel;

type Status = Exclude<TimeFrameStatus, 'not-eligible'>;

const referral: Readonly<Record<Status, AdviceRow>> = {
  eligible: ['tessan.telmed.doctorTimeFrame.eligible', 'BOOK_TIME_FRAME'],
  booked: ['tessan.telmed.doctorTimeFrame.booked', 'BOOK_TIME_FRAME_DISABLED', 'MY_TESSAN'],
  expired: ['tessan.telmed.doctorTimeFrame.expired', 'SYMPTOM_CHECKER', 'CALL_TELMED'],
};

const emergency: Readonly<Record<Status, readonly AdviceButton[]>> = {
  eligible: ['BOOK_EMERGENCY_TIME_FRAME'],
  booked: ['BOOK_EMERGENCY_TIME_FRAME_DISABLED', 'MY_TESSAN'],
  expired: ['SYMPTOM_CHECKER', 'CALL_TELMED'],
};

/** Newer servers may know other words: then the insurance model says what to do. */
export const isKnownStatus = (status: string | undefined): status is Status =>
  Object.hasOwn(referral, status ?? '');

/** For those who tell the insurer in the app whom they see, in place of a call to telemedicine. */
export function timeFrameAdvice(modelId: unknown, outcome: TriageOutcome, status: Status): AdviceRow {
  if (timeFrameTypeFor(modelId, outcome) === 'REFERRAL') return referral[status];
  const model = modelId === InsuranceModelId.quadrix ? 'quadrix' : 'telmed';
  return [`tessan.${model}.emergencyTimeFrame.${status}`, ...emergency[status]];
}
