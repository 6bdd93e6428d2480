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
import { areaOf, withoutQuery } from './error-details';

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

/** Integrations that would rewrite addresses and the browser's own functions. */
const DISABLED_INTEGRATIONS = ['RewriteFrames', 'BrowserApiErrors'];

/** Where a breadcrumb keeps addresses: of requests, and of pages left and entered. */
const ADDRESSES: Partial<Record<string, (address: string) => string>> = {
  url: withoutQuery,
  from: areaOf,
  to: areaOf,
};

const EMAIL = /[^\s"\\:;,<>()=/]+(@|%40)[\w.-]+\.[a-z]{2,}/gi;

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
            // Slow taps would be reported with the text of what was tapped.
            enableInp: false,
          }),
        ],
        tracesSampler: ({ name }) => (name === 'authentication' ? 1 : environment.sentrySampleRate),
        tracePropagationTargets: [environment.apiUrl],
        ignoreErrors: ['0 Unknown Error', 'Network Error'],
        beforeBreadcrumb(breadcrumb) {
          // What people tap says what they suffer from.
          if (breadcrumb.category?.startsWith('ui.')) return null;
          const address = String(breadcrumb.data?.['url'] ?? '');
          if (address.endsWith('.svg') || address.includes('com.snowplowanalytics.snowplow')) return null;
          const data = Object.entries(breadcrumb.data ?? {}).map(([key, value]) => [
            key,
            ADDRESSES[key]?.(String(value)) ?? value,
          ]);
          return { ...breadcrumb, data: Object.fromEntries(data) };
        },
        beforeSend: withoutPerson,
        beforeSendTransaction: withoutPerson,
      },
      (options) => {
        initForAngular(options);
        resolve(client);
      },
    ),
  );
}

/** Neither what somebody looked for nor an e-mail address, such as in an answer of the identity service. */
function withoutPerson<Sent extends Event>(event: Sent): Sent {
  const { message, exception, extra, breadcrumbs } = event;
  const { url, headers } = event.request ?? {};
  const browser = headers?.['User-Agent'];
  return {
    ...event,
    ...withoutEmails({ message, exception, extra, breadcrumbs }),
    request: { url: url && areaOf(url), headers: browser ? { 'User-Agent': browser } : {} },
  };
}

const withoutEmails = <Part extends object>(part: Part): Part =>
  JSON.parse(JSON.stringify(part).replace(EMAIL, '(e-mail)')) as Part;
