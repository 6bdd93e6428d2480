import type { LayoutConfig } from '@vylo/home/public/layout-config';
import { getReminderSpotlightType, isSpotlightType } from '@vylo/home/public/spotlight-type';

const nothing = { teaserCards: [], shortcutItems: [], featureCards: [], activeServices: [] };

/** A layout from outside as this version of the app can show it: without the cards that it does not know. */
export function buildLayoutConfig(layout: LayoutConfig): LayoutConfig {
  const spotlights = layout.spotlights
    .map(({ frontside, backside, ...spotlight }) => ({
      ...spotlight,
      frontside: { ...frontside, type: getReminderSpotlightType(frontside.type) ?? frontside.type },
      backside: isSpotlightType(backside?.type) ? backside : null,
    }))
    .filter(({ frontside }) => isSpotlightType(frontside.type));
  return { ...nothing, ...layout, spotlights };
}
