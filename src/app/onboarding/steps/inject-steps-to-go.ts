import { type Signal, computed, inject } from '@angular/core';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import type { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

export const stepsToGo = ({ vyloPlus: { start } }: Translations, actionCount: number): string =>
  actionCount === 1 ? start.lastActionSubtitle : fillPlaceholders(start.multiActionSubtitle, { actionCount });

/** Heads a step with how many there are from here on. */
export function injectStepsToGo(step: VyloPlusActionType): Signal<string> {
  const { vyloPlusActions } = inject(VyloPlusService).context;
  const actionCount = vyloPlusActions.length - vyloPlusActions.indexOf(step);
  const texts = injectTexts();
  return computed(() => stepsToGo(texts(), actionCount));
}
