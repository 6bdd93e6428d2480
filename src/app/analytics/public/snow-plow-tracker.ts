import { type SelfDescribingEvent, newTracker, trackSelfDescribingEvent } from '@snowplow/browser-tracker';
import type { PlatformName } from '@vylo/core/device/platform';
import { environment } from '@vylo/core/settings/environment';

const NAMESPACE = 'mxq-sp1';
const APP_IDS: Readonly<Record<PlatformName, string>> = {
  ios: 'app-ios',
  android: 'app-android',
  web: 'web-prd',
};
/** Seconds. */
const FIVE_YEARS = 157_784_760;
const TWO_HOURS = 7200;

export type SendEvent = (event: SelfDescribingEvent, userId: string | undefined) => void;

/** The only file that knows the tracker's library, so that it is loaded with the first event. */
export function createTracker(platform: PlatformName, cookieName: string): SendEvent {
  const tracker = newTracker(NAMESPACE, environment.snowplowUrl, {
    appId: APP_IDS[platform] + environment.snowPlowAppIdSuffix,
    platform: platform === 'web' ? 'web' : 'mob',
    anonymousTracking: false,
    cookieLifetime: FIVE_YEARS,
    cookieName,
    // Events that could not be sent would lie on the device in clear, also after a logout.
    stateStorageStrategy: 'cookie',
    cookieSameSite: 'Lax',
    cookieSecure: true,
    discoverRootDomain: true,
    sessionCookieTimeout: TWO_HOURS,
    contexts: { webPage: false },
    plugins: [],
  });
  // The address of a page tells more about a person's health than its events may.
  tracker?.setCustomUrl(location.origin);
  tracker?.setReferrerUrl(location.origin);
  return (event, userId) => {
    tracker?.setUserId(userId);
    trackSelfDescribingEvent(event, [NAMESPACE]);
  };
}
