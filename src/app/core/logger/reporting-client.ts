import {
  type Event,
  addBreadcrumb,
  browserTracingIntegration,
  captureException,
  captureMessage,
  init as initForAngular,
  setContext,
  setUser,
  startInactiveSpan,
} from '@sentry/angular';
import { init } from '@sentry/capacitor';
import { BuildInfo } from '@vylo/core/settings/build-info';
import { environment } from '@vylo/core/settings/environment';
import { withoutQuery } from './error-details';

const client = {
  addBreadcrumb,
  captureException,
  captureMessage,
  setContext,
  setUser,
  startInactiveSpan,
};
export type ReportingClient = typeof client;

const ENVIRONMENTS: Partial<Record<string, string>> = {
  production: 'prd',
  staging: 'stg',
  development: 'dev',
  local: 'local',
};

/** They would rewrite addresses and the browser's own functions. */
const DISABLED_INTEGRATIONS = ['RewriteFrames', 'BrowserApiErrors'];

/** Where a breadcrumb keeps addresses: of requests, and of pages left and entered. */
const ADDRESSES = ['url', 'from', 'to'];

/** Connects with the error reports. This file is loaded only when reporting is on. */
export function connect(): Promise<ReportingClient> {
  const { gitCommitHash, appVersion, namespace } = BuildInfo;
  return new Promise((resolve) =>
    init(
      {
        dsn: environment.sentryDsn,
        release: `vylo-mobile-app@${environment.production ? appVersion : gitCommitHash}`,
        dist: 'mobile',
        environment: ENVIRONMENTS[environment.name],
        initialScope: { tags: { gitref: gitCommitHash, namespace } },
        normalizeDepth: 5,
        integrations: (defaults) => [
          ...defaults.filter(({ name }) => !DISABLED_INTEGRATIONS.includes(name)),
          browserTracingIntegration({
            instrumentPageLoad: false,
            instrumentNavigation: false,
            markBackgroundSpan: false,
          }),
        ],
        tracesSampler: ({ name }) => (name === 'authentication' ? 1 : environment.sentrySampleRate),
        tracePropagationTargets: [environment.apiUrl],
        ignoreErrors: ['0 Unknown Error', 'Network Error'],
        beforeBreadcrumb(breadcrumb) {
          const address = String(breadcrumb.data?.['url'] ?? '');
          if (address.endsWith('.svg') || address.includes('com.snowplowanalytics.snowplow')) return null;
          const data = Object.entries(breadcrumb.data ?? {}).map(([key, value]) => [
            key,
            ADDRESSES.includes(key) ? withoutQuery(String(value)) : value,
          ]);
          return { ...breadcrumb, data: Object.fromEntries(data) };
        },
        beforeSend: withoutSearch,
        beforeSendTransaction: withoutSearch,
      },
      (options) => {
        initForAngular(options);
        resolve(client);
      },
    ),
  );
}

/** The address of the page may hold what somebody searched for. */
function withoutSearch<Sent extends Event>(event: Sent): Sent {
  const { url, headers } = event.request ?? {};
  const browser = headers?.['User-Agent'];
  event.request = { url: url && withoutQuery(url), headers: browser ? { 'User-Agent': browser } : {} };
  return event;
}
