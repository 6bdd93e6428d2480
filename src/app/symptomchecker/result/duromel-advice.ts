import { InsuranceModelId, OSTREL_ID } from '@vylo/profile/public/insurer-registry';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { AdviceButton, AdviceRow, AdviceTable } from './advice-table';

const CALL: readonly AdviceButton[] = ['CALL_TELMED', 'DOCTOR_CHAT'];
const CALL_BACK: readonly AdviceButton[] = ['BOOK_KURAVO_CALLBACK', 'CALL_TELMED', 'DOCTOR_CHAT'];
const PHARMACY: AdviceRow = ['', 'SEARCH_PHARMACY'];

const STANDARD = 'duromel.standard.callCenterDoctor';
const HOME_DOCTOR = 'duromel.homeDoctor.callCenter';
const PLEXICOR = 'duromel.plexicor.callCenterDoctorHospitalEmergency';

const hmo: AdviceTable = {
  emergency: ['duromel.hmo.emergency', 'GATEKEEPER'],
  hospital: ['duromel.hmo.hospital', 'GATEKEEPER'],
  'doctor.immediately': ['duromel.hmo.doctor', 'GATEKEEPER', ...CALL],
  'doctor.today': ['duromel.hmo.doctorToday', 'GATEKEEPER', ...CALL],
  'doctor.later': ['duromel.hmo.doctor', 'GATEKEEPER', 'BOOK_KURAVO_CALLBACK', 'DOCTOR_CHAT'],
  'callcenter.today': ['duromel.hmo.callCenterToday', ...CALL],
  'callcenter.later': ['duromel.hmo.callCenterLater', ...CALL_BACK],
  pharmacy: PHARMACY,
};

const models: Readonly<Record<string, AdviceTable>> = {
  [InsuranceModelId.standard]: {
    doctor: [STANDARD, 'SEARCH_DOCTOR', ...CALL],
    'doctor.later': [STANDARD, 'SEARCH_DOCTOR', 'BOOK_KURAVO_CALLBACK', 'DOCTOR_CHAT'],
    'callcenter.today': [STANDARD, ...CALL, 'SEARCH_DOCTOR'],
    'callcenter.later': [STANDARD, 'BOOK_KURAVO_CALLBACK', 'DOCTOR_CHAT', 'SEARCH_DOCTOR'],
    pharmacy: PHARMACY,
  },
  [InsuranceModelId.homeDoctor]: {
    emergency: ['duromel.homeDoctor.emergency', 'GATEKEEPER'],
    hospital: ['duromel.homeDoctor.hospital', 'GATEKEEPER'],
    doctor: [HOME_DOCTOR, 'GATEKEEPER', ...CALL],
    'doctor.later': [HOME_DOCTOR, 'GATEKEEPER', 'BOOK_KURAVO_CALLBACK', 'DOCTOR_CHAT'],
    'callcenter.today': [HOME_DOCTOR, ...CALL],
    'callcenter.later': [HOME_DOCTOR, ...CALL_BACK],
    pharmacy: PHARMACY,
  },
  [InsuranceModelId.hmo]: hmo,
  [InsuranceModelId.telmed]: {
    emergency: ['duromel.telmed.emergency', 'REPORT_EMERGENCY_TREATMENT'],
    hospital: ['duromel.telmed.emergency', 'REPORT_EMERGENCY_TREATMENT'],
    'doctor.immediately': ['duromel.telmed.doctorImmediately', ...CALL],
    'doctor.today': ['duromel.telmed.doctorToday', ...CALL],
    'doctor.later': ['duromel.telmed.doctorLater', ...CALL],
    'callcenter.today': ['duromel.telmed.callCenter', ...CALL],
    'callcenter.later': ['duromel.telmed.callCenter', ...CALL_BACK],
    pharmacy: PHARMACY,
  },
  [InsuranceModelId.quadrix]: {
    emergency: ['duromel.plexicor.emergency', 'REPORT_EMERGENCY_TREATMENT'],
    hospital: ['duromel.plexicor.emergency', 'REPORT_EMERGENCY_TREATMENT'],
    doctor: ['duromel.plexicor.doctor', 'GATEKEEPER', ...CALL],
    callcenter: [PLEXICOR, ...CALL_BACK],
    pharmacy: PHARMACY,
  },
};

/** A brand with a hotline of its own. */
const ostrel: AdviceTable = {
  ...hmo,
  'doctor.immediately': ['duromel.hmo.doctor', 'GATEKEEPER', 'OSTREL_HOTLINE'],
  'doctor.today': ['duromel.hmo.doctorToday', 'GATEKEEPER', 'OSTREL_HOTLINE'],
  'doctor.later': ['duromel.hmo.doctor', 'GATEKEEPER', 'OSTREL_HOTLINE'],
  'callcenter.today': ['duromel.hmo.callCenterToday', 'OSTREL_HOTLINE'],
  'callcenter.later': ['duromel.hmo.callCenterLater', 'OSTREL_HOTLINE'],
};

const withoutModel: AdviceTable = {
  emergency: ['duromel.noModel.emergency', ...CALL],
  hospital: ['duromel.noModel.emergency', ...CALL],
  doctor: ['duromel.noModel.doctor', ...CALL],
  callcenter: ['duromel.noModel.callCenter', ...CALL_BACK],
  pharmacy: ['duromel.noModel.default', 'SEARCH_PHARMACY'],
  other: ['duromel.noModel.default'],
};

/** Ostrel's one product, which a card of Duromel may carry, too. */
const OSTREL_PRODUCT = '13';

/** Who is with Ostrel has its one model, loaded or not. */
export const duromelAdvice = ({ insurerId, modelId, productId }: BasicInsurance): AdviceTable =>
  insurerId === OSTREL_ID || productId === OSTREL_PRODUCT ? ostrel : (models[modelId ?? ''] ?? withoutModel);
