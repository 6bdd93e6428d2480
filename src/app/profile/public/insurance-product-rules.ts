import { getInsurer } from './insurer-lookup';
import { InsuranceModelId, InsurerCluster, insuranceModelsByCluster } from './insurer-registry';
import type { BasicInsurance } from './user-profile';

/** What a user's insurance model means for the app. A missing insurance or insurer is no model at all. */
type Insurance = Partial<BasicInsurance> | null | undefined;

/** First contact is the family practice, or the telemedicine partner: as the insured person likes. */
export const COMBI_PRODUCT_CODES: readonly string[] = ['TESSAN.99', 'DUROMEL.12'];
/** First contact is the family practice. */
export const HMO_AND_HAUSARZT_PRODUCT_CODES: readonly string[] = [
  'TESSAN.2',
  'TESSAN.3',
  'DUROMEL.4',
  'DUROMEL.5',
  'DUROMEL.6',
  'DUROMEL.10',
  'DUROMEL.13',
];
/** First contact is the telemedicine partner. */
export const TELMED_PRODUCT_CODES: readonly string[] = ['TESSAN.5', 'DUROMEL.8', 'DUROMEL.9', 'DUROMEL.11'];
/** After a symptom check the insurer hears in the app who treats the insured person. */
const TIME_FRAME_PRODUCT_CODES = ['TESSAN.5', 'TESSAN.99'];
const GATEKEEPER_PRODUCTS = [...COMBI_PRODUCT_CODES, ...HMO_AND_HAUSARZT_PRODUCT_CODES];
const KURAVO_DATA_EXCHANGE_PRODUCTS = ['DUROMEL.9', 'DUROMEL.11', 'DUROMEL.12'];

/** Duromel tells its models apart by product, Tessan by model; the others do not tell the app. */
export function getInsuranceProductIdentifier(insurance: Insurance): string | null {
  const cluster = getInsurer(insurance?.insurerId)?.cluster;
  if (cluster === InsurerCluster.DUROMEL) return insurance?.productId ?? null;
  if (cluster === InsurerCluster.TESSAN) return insurance?.modelId ?? null;
  return null;
}

/** For example "TESSAN.5". */
export function getInsuranceProductCode(insurance: Insurance): string | undefined {
  const cluster = getInsurer(insurance?.insurerId)?.cluster;
  return cluster && `${cluster}.${getInsuranceProductIdentifier(insurance)}`;
}

export const hasTimeFrames = (insurance: Insurance): boolean =>
  TIME_FRAME_PRODUCT_CODES.includes(getInsuranceProductCode(insurance) ?? '');

/** Whether the insured person has to see the family practice first. */
export function isGatekeeperModel(insurance: Insurance, withTelemedicine = false): boolean {
  const code = getInsuranceProductCode(insurance) ?? '';
  return GATEKEEPER_PRODUCTS.includes(code) || (withTelemedicine && TELMED_PRODUCT_CODES.includes(code));
}

/** Whether this doctor or practice is the one to see first. */
export const isGatekeeperDoctor = (insurance: Insurance, doctorId: string): boolean =>
  isGatekeeperModel(insurance) && insurance?.gkProviderId === doctorId;

export const isKuravoDataExchangeSettingsAvailable = (insurance: Insurance): boolean =>
  KURAVO_DATA_EXCHANGE_PRODUCTS.includes(getInsuranceProductCode(insurance) ?? '');

/** The model's key in texts that differ by model. */
export function getInsuranceModelName(insurance: Insurance): string | undefined {
  const cluster = getInsurer(insurance?.insurerId)?.cluster;
  const id = getInsuranceProductIdentifier(insurance);
  const models = cluster && insuranceModelsByCluster[cluster];
  return models?.find((model) => model.id === id)?.name ?? undefined;
}

export const isValidInsuranceModelId = (id: string | null | undefined): boolean =>
  Object.values<string | null | undefined>(InsuranceModelId).includes(id);

/** The insurer's data are there, and name no family practice: loading them again would lead nowhere. */
export const isWithoutPractice = (insurance: BasicInsurance | null | undefined): boolean =>
  Boolean(insurance?.customerId) && !insurance?.gkProviderId;
