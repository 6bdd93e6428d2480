import type { FeatureToggle } from '@vylo/core/content/feature-toggle';
import type { Translations } from '@vylo/core/texts/translations';

/**
 * What the app knew when it was last open, read before the first screen shows.
 * An area adds what is its own beside the slice that gets it: look for "interface CachedStartState".
 */
export interface CachedStartState {
  translations: Translations;
  cachedFeatureToggle: FeatureToggle;
  experiments: Record<string, boolean> | null;
}
