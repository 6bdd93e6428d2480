/** Flags that the content service switches, by name. */
export type FeatureToggle = Readonly<Record<string, boolean>>;

/** Only what is truly a flag counts; anything unreadable is no flag at all. */
export function parseFeatureToggle(stored: unknown): FeatureToggle {
  if (typeof stored !== 'object' || stored === null || Array.isArray(stored)) return {};
  const flags = Object.entries(stored).filter(
    (entry): entry is [string, boolean] => typeof entry[1] === 'boolean',
  );
  return Object.fromEntries(flags);
}

/** The oldest Android web view that the build writes for: `npx browserslist` tells which. */
export const MIN_WEBVIEW_MAJOR_VERSION = 111;
