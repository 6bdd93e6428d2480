import type { Params } from '@angular/router';
import { LayoutKey, type RecentlyUsedItem } from '@vylo/home/public/layout-config';
import { type ServiceName, serviceFeatureRegistry } from '@vylo/services/public/service-feature-registry';
import type { IconName } from '@vylo/ui/icon/icon.component';

/** Where something that the layout names leads to. */
export interface LayoutLink {
  routerLink: string;
  queryParams?: Params;
  icon?: IconName;
  /** Has to be active. */
  service: ServiceName;
  /** Parents can use it for their children. */
  isFamilyCare?: boolean;
}

/** The start page of a service. Nothing for one that this version of the app does not know. */
export function resolveFeatureCard(type: string): LayoutLink | undefined {
  const { key, startUrl, icon, isFamilyCare } = serviceFeatureRegistry.getByLayoutKey(type) ?? {};
  return key && startUrl ? { routerLink: startUrl, icon, service: key, isFamilyCare } : undefined;
}

const UPLOAD: LayoutLink = {
  routerLink: '/page/dossier',
  queryParams: { upload: true },
  icon: 'vylo-dossier-my-document-s',
  service: 'Dossier.upload',
};

export const resolveShortcut = (type: string): LayoutLink | undefined =>
  type === 'UPLOAD_MEDICAL_DOCUMENT' ? UPLOAD : resolveFeatureCard(type);

export function resolveTeaser(type: string): LayoutLink | undefined {
  const link = resolveFeatureCard(type);
  return link && type === LayoutKey.DOCTOR_SEARCH
    ? { ...link, queryParams: { appointmentSelected: true } }
    : link;
}

/** Pages of one remedy, one doctor and so on. */
const detailRoutes: ReadonlyMap<string, string> = new Map([
  [LayoutKey.HOME_REMEDIES, '/lexikon/hausmittel'],
  [LayoutKey.MEDICAL_CONDITIONS, '/medical-condition/detail'],
  [LayoutKey.DOCTOR_SEARCH, '/doctor/list'],
  [LayoutKey.PHARMACY_SEARCH, '/my-pharmacies/list'],
  [LayoutKey.MEDICATION, '/medifinder'],
]);

export function resolveRecentlyUsedLink({ type, resourceId }: RecentlyUsedItem): LayoutLink | undefined {
  const link = resolveFeatureCard(type);
  const route = detailRoutes.get(type);
  return link && route && resourceId ? { ...link, routerLink: `${route}/${resourceId}` } : link;
}
