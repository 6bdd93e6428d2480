import { PRIMARY_OUTLET, type UrlTree } from '@angular/router';

/** Flows that wait until onboarding or login are done. */
export const RedirectKey = {
  /** Also the query parameter that starts an access check. */
  START_ACCESS_CHECK: 'startAccessCheck',
  FASTER_LOGIN: 'fasterLogin',
  TERMS_OF_USE: 'termsOfUse',
  INSURANCE_CHECK: 'insuranceCheck',
  DEEP_LINK: 'deepLink',
  PUSH_NOTIFICATION: 'pushNotification',
  MISSED_PAGE: 'missedPage',
} as const;
export type RedirectKey = (typeof RedirectKey)[keyof typeof RedirectKey];

export interface RedirectRoute {
  path: (string | number)[];
  query?: Record<string, string>;
}

export const toRedirectRoute = ({ root, queryParams }: UrlTree): RedirectRoute => ({
  path: ['/', ...(root.children[PRIMARY_OUTLET]?.segments ?? []).map(({ path }) => path)],
  query: queryParams,
});

export interface RedirectEntry {
  key: RedirectKey;
  route: RedirectRoute;
}

/** What comes between a login and home. Each page decides for itself whether it is needed. */
export const AFTER_LOGIN: RedirectEntry[] = [
  { key: RedirectKey.FASTER_LOGIN, route: { path: ['auth/login-faster'] } },
  { key: RedirectKey.TERMS_OF_USE, route: { path: ['legal/terms-of-use'] } },
  { key: RedirectKey.INSURANCE_CHECK, route: { path: ['onboarding/select-insurance-fallback'] } },
];
