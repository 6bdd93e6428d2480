import type { PushPayload } from '@vylo/core/device/push-client.service';
import { environment } from '@vylo/core/settings/environment';

/** One message as the app sees it. */
export interface PushNotification {
  source: 'Airship';
  /** Where a tap leads; empty when it leads nowhere. */
  url: string;
  params: Record<string, string>;
}

const DEEP_LINK = '^d';
const ACTIONS = 'com.urbanairship.actions';
const METADATA = 'com.urbanairship.metadata';

/** Links to the app's own web address keep only their path. */
const OWN_ADDRESS = new RegExp(`https://.*\\b${environment.links.appHost.replaceAll('.', '\\.')}`);

/** Messages of others reach the app, too. */
export const isForeign = ({ extras }: PushPayload): boolean =>
  'google.c.sender.id' in extras || 'appUrl' in extras;

export function mapNotification({ extras }: PushPayload): PushNotification {
  const actions = parse(extras[ACTIONS]);
  const metadata = parse(decodeBase64(extras[METADATA]));
  const url = extras[DEEP_LINK] ?? actions[DEEP_LINK] ?? '';
  const own = Object.entries(extras).filter(([key]) => !/^(com\.urbanairship|\^)/.test(key));
  return {
    source: 'Airship',
    url: url.replace(OWN_ADDRESS, ''),
    params: {
      ...Object.fromEntries(own),
      'Push ID': metadata['push_id'] ?? '',
      'Group ID': metadata['group_id'] ?? '',
    },
  };
}

/** What comes from outside may be anything; unreadable counts as absent. */
function parse(text: string | undefined): Record<string, string | undefined> {
  try {
    const value: unknown = JSON.parse(text ?? '{}');
    const fields = typeof value === 'object' && value !== null ? Object.entries(value) : [];
    return Object.fromEntries(
      fields.filter((field): field is [string, string] => typeof field[1] === 'string'),
    );
  } catch {
    return {};
  }
}

function decodeBase64(text: string | undefined): string | undefined {
  try {
    return text && atob(text);
  } catch {
    return undefined;
  }
}
