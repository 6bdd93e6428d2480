/*
 * Recommends services to the signed-in person according to their basic insurance. Customers of
 * partner insurers get first steps that depend on their model, followed by what everybody gets.
 * The client relies on the order of the list, so the sequence inside the constants is part of the
 * answer.
 */
import { Hono } from 'hono';
import {
  getInsuranceProductCode,
  isGatekeeperModel,
} from '../../src/app/profile/public/insurance-product-rules.ts';
import { isVyloPartner } from '../../src/app/profile/public/insurer-lookup.ts';
import type { BasicInsurance } from '../../src/app/profile/public/user-profile.ts';
import type { AssistantServiceId } from '../../src/app/symptomchecker/public/assistant-service-id.ts';
import type { Signed } from './signed.ts';

/** For models with rules of their own. */
const BY_PRODUCT: Partial<Record<string, AssistantServiceId[]>> = {
  'TESSAN.5': ['CALL_TELMED', 'TELMED_CALLBACK', 'SYMPTOM_CHECKER', 'TESSAN_TIME_FRAME'],
  'TESSAN.99': ['SYMPTOM_CHECKER', 'TELMED_CALLBACK', 'DOCTOR_SEARCH', 'TESSAN_TIME_FRAME'],
  // Here nothing has to be reported.
  'DUROMEL.8': ['CALL_TELMED', 'DOCTOR_CHAT'],
  'DUROMEL.12': ['SYMPTOM_CHECKER', 'TELMED_CALLBACK', 'DOCTOR_SEARCH', 'APPOINTMENT_APPROVAL'],
  'DUROMEL.13': ['OSTREL_HOTLINE', 'DOCTOR_SEARCH', 'SYMPTOM_CHECKER', 'CORISAL_HEALTH_COACH'],
};
const PRACTICE_FIRST: AssistantServiceId[] = ['DOCTOR_SEARCH', 'SYMPTOM_CHECKER', 'TELMED_CALLBACK'];
const TELEMEDICINE_FIRST: AssistantServiceId[] = ['CALL_TELMED', 'DOCTOR_CHAT', 'APPOINTMENT_APPROVAL'];
const FREE_CHOICE: AssistantServiceId[] = ['SYMPTOM_CHECKER', 'DOCTOR_SEARCH', 'TELMED_CALLBACK'];
const EVERYBODY: AssistantServiceId[] = ['MEDICATION', 'DOSSIER'];

/** What an insurance model recommends to those who feel unwell, the first step first. */
export function navigator(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/navigator', (context) => {
    const { basicInsurance } = context.get('account').profile;
    // Without a partner insurer the list is empty; even the services in EVERYBODY are left out.
    const isPartner = isVyloPartner(basicInsurance?.insurerId);
    // The last one is for apps that are newer than this one.
    const services = isPartner ? [...firstSteps(basicInsurance), ...EVERYBODY, 'SLEEP_COACH'] : [];
    return context.json({ services });
  });
  return app;
}

function firstSteps(insurance: BasicInsurance | null): AssistantServiceId[] {
  // An entry for the exact product wins over the general rules: DUROMEL.8 gets CALL_TELMED and
  // DOCTOR_CHAT, whatever isGatekeeperModel says about it.
  const own = BY_PRODUCT[getInsuranceProductCode(insurance) ?? ''];
  if (own) return own;
  // This check has to come before the one with true. A model to which both say yes belongs to
  // PRACTICE_FIRST, and in the other order it would get TELEMEDICINE_FIRST.
  if (isGatekeeperModel(insurance)) return PRACTICE_FIRST;
  return isGatekeeperModel(insurance, true) ? TELEMEDICINE_FIRST : FREE_CHOICE;
}
