import { type Signal, computed, inject } from '@angular/core';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

/** Heads a step with how many there are from here on. */
export function injectStepsToGo(step: VyloPlusActionType): Signal<string> {
  const { vyloPlusActions } = inject(VyloPlusService).context;
  const actionCount = vyloPlusActions.length - vyloPlusActions.indexOf(step);
  const texts = injectTexts();
  return computed(() => fillPlaceholders(texts().vyloPlus.start.multiActionSubtitle, { actionCount }));
}
