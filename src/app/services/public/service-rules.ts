import type { FeatureToggle } from '@vylo/core/content/feature-toggle';
import type { LayoutConfig } from '@vylo/home/public/layout-config';
import { getInsurer, isVyloPartner } from '@vylo/profile/public/insurer-lookup';
import {
  type Insurer,
  type InsurerCluster,
  OSTREL_ID,
  TelmedProvider,
} from '@vylo/profile/public/insurer-registry';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';

/** What decides for whom a service is there. */
export interface ServiceCheckData {
  featureToggle: FeatureToggle | undefined;
  basicInsurance: BasicInsurance | null | undefined;
  layout: LayoutConfig | null;
}
export type ServiceRule = (data: ServiceCheckData) => boolean;

const insurerOf = ({ basicInsurance }: ServiceCheckData): Insurer | undefined =>
  getInsurer(basicInsurance?.insurerId);

export const isIn =
  (cluster: InsurerCluster): ServiceRule =>
  (data) =>
    insurerOf(data)?.cluster === cluster;
export const hasProduct =
  (...products: string[]): ServiceRule =>
  ({ basicInsurance }) =>
    products.includes(basicInsurance?.productId ?? '');
export const hasModel =
  (...models: string[]): ServiceRule =>
  ({ basicInsurance }) =>
    models.includes(basicInsurance?.modelId ?? '');
export const hasPartner: ServiceRule = ({ basicInsurance }) => isVyloPartner(basicInsurance?.insurerId);
export const hasKuravo: ServiceRule = (data) => insurerOf(data)?.telmedProvider === TelmedProvider.KURAVO;
export const isOstrel: ServiceRule = ({ basicInsurance }) => basicInsurance?.insurerId === OSTREL_ID;
export const isNotOstrel: ServiceRule = (data) => !isOstrel(data);
export const all =
  (...rules: ServiceRule[]): ServiceRule =>
  (data) =>
    rules.every((rule) => rule(data));
