import { createSelector } from '@ngrx/store';
import { selectFeatureToggle, selectTranslations } from '@vylo/core/store/core.store';
import { selectData } from '@vylo/home/public/layout.store';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import type { ShownService } from './service-definition';
import { type ServiceFeature, serviceFeatureRegistry } from './service-feature-registry';
import type { ServiceCheckData } from './service-rules';

export const selectServiceCheckData = createSelector(
  selectFeatureToggle,
  selectBasicInsurance,
  selectData,
  (featureToggle, basicInsurance, layout): ServiceCheckData => ({ featureToggle, basicInsurance, layout }),
);

/** The server has to switch a service on, and the user has to be one of those it is for. */
export const isServiceActive = (
  { layoutKey, isActive }: Pick<ServiceFeature, 'layoutKey' | 'isActive'>,
  data: ServiceCheckData,
): boolean => Boolean(data.layout?.activeServices.includes(layoutKey)) && (isActive?.(data) ?? true);

/** A service as tiles, rows and cards show it. */
export type OfferedService = ShownService & {
  key: ServiceFeature['key'];
  title: string;
  /** In place of the title on home's large tiles; markup. */
  teaser?: string;
  /** What it does for the user. */
  note?: string;
};

/** What the app may offer to the user, by layout key. Whoever shows services takes them from here. */
export const selectOfferedServices = createSelector(
  selectServiceCheckData,
  selectTranslations,
  (data, { services: texts }): ReadonlyMap<string, OfferedService> =>
    new Map(
      serviceFeatureRegistry.all
        .filter((service) => !service.isNeverShown)
        .filter((service) => isServiceActive(service, data))
        .map((service) => [service.layoutKey, { ...service, ...texts[service.layoutKey] }]),
    ),
);
