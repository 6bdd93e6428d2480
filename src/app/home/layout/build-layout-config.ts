import type { LayoutConfig } from '@vylo/home/public/layout-config';
import { getReminderSpotlightType, isSpotlightType } from '@vylo/home/public/spotlight-type';

/** What a server or an earlier version of the app left out may be missing, or null. */
export type SentLayout = { [Part in keyof LayoutConfig]?: LayoutConfig[Part] | null } & Pick<
  LayoutConfig,
  'id' | 'version' | 'askedFor'
>;

/** A layout from outside as this version of the app can show it: without the cards that it does not know. */
export function buildLayoutConfig(layout: SentLayout): LayoutConfig {
  const spotlights = (layout.spotlights ?? [])
    .map(({ frontside, backside, ...spotlight }) => ({
      ...spotlight,
      frontside: { ...frontside, type: getReminderSpotlightType(frontside.type) ?? frontside.type },
      backside: isSpotlightType(backside?.type) ? backside : null,
    }))
    .filter(({ frontside }) => isSpotlightType(frontside.type));
  return {
    ...layout,
    spotlights,
    teaserCards: layout.teaserCards ?? [],
    shortcutItems: layout.shortcutItems ?? [],
    featureCards: layout.featureCards ?? [],
    activeServices: layout.activeServices ?? [],
  };
}
