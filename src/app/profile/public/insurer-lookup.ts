import {
  type Insurer,
  InsurerCluster,
  OSTREL_ID,
  clusterNames,
  insurersById,
  insurersByName,
} from './insurer-registry';

/** Functions over the registry for an insurer id that may be missing or unknown. */
type InsurerId = string | null | undefined;

/** How the app dresses for a partner insurer; the id names its logo, its theme and its app icon. */
export interface CoBranding {
  id: 'tessan' | 'duromel' | 'nubra' | 'ostrel';
}

const idOf = (name: string): string => insurersByName.get(name)?.id ?? '';

const COBRANDING: ReadonlyMap<string, CoBranding> = new Map([
  [idOf('Tessan'), { id: 'tessan' }],
  [idOf('Duromel'), { id: 'duromel' }],
  [idOf('Nubra'), { id: 'nubra' }],
  [OSTREL_ID, { id: 'ostrel' }],
]);

/** Insurers that another one took over, by their former id. */
const SUCCESSORS: ReadonlyMap<string, string> = new Map([['1569', idOf('Tessan')]]);

export const getInsurer = (id: InsurerId): Insurer | undefined => insurersById.get(id ?? '');

export function isVyloPartner(id: InsurerId): boolean {
  const cluster = getInsurer(id)?.cluster;
  return cluster === InsurerCluster.TESSAN || cluster === InsurerCluster.DUROMEL;
}

export function getClusterName(id: InsurerId): string {
  const cluster = getInsurer(id)?.cluster;
  return cluster ? clusterNames[cluster] : '';
}

export const getInsurerName = (id: InsurerId): string | undefined => getInsurer(id)?.name;

/** What the push service knows the insurer by. */
export const getInsuranceId = (id: InsurerId): string | undefined => getInsurer(id)?.id;

export const getCobranding = (id: InsurerId): CoBranding | undefined => COBRANDING.get(id ?? '');

export const isLegacyInsurerId = (id: InsurerId): boolean => SUCCESSORS.has(id ?? '');

export const migrateLegacyInsurerId = (id: string): string => SUCCESSORS.get(id) ?? id;
