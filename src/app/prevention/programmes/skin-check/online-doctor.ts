import { type Signal, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { resolveClusterTexts } from '@vylo/profile/public/insurance-text-resolvers';
import { selectInsurer } from '@vylo/profile/public/profile.selectors';

interface Offer {
  /** Markup. What holds depends on the insurer: without one there is nothing to say. */
  conditions: string | undefined;
  url: string;
}

/** What OnlineDoctor offers to the customers of the user's insurer. */
export function injectOnlineDoctor(): Signal<Offer> {
  const texts = injectTexts();
  const insurer = inject(Store).selectSignal(selectInsurer);
  return computed(() => {
    const { bullets, url } = texts().skinCheck.onlineDoctor;
    const { cluster, name } = insurer() ?? {};
    return {
      conditions:
        name && fillPlaceholders(resolveClusterTexts(bullets, cluster), { insuranceName: escapeHtml(name) }),
      url: resolveClusterTexts(url, cluster),
    };
  });
}
