import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBirthdate, selectName } from '@vylo/profile/public/profile.selectors';
import type { DossierItem } from '../public/dossier-item';
import { selectEntities } from '../public/dossier.selectors';
import { type DossierCard, toDossierCard } from './dossier-card';

/** What an entry shows of itself to this user. */
export function injectEntryCard(): (item: DossierItem) => DossierCard {
  const store = inject(Store);
  const texts = injectTexts();
  const [name, birthDate] = [store.selectSignal(selectName), store.selectSignal(selectBirthdate)];
  return (item) => toDossierCard(item, texts(), { name: name(), birthDate: birthDate() });
}

/** Tells an entry from others in a sentence, such as "Check-up, Dr. Frei, 05.01.2026 | 14:30". */
export const nameOfCard = ({ title, subtitle, info }: DossierCard): string =>
  [title, subtitle, info].filter(Boolean).join(', ');

/** For questions about one of several entries. Undefined while the dossier doesn't know it. */
export function injectEntryName(): (id: string) => string | undefined {
  const toCard = injectEntryCard();
  const entries = inject(Store).selectSignal(selectEntities);
  return (id) => {
    const item = entries()[id];
    return item && nameOfCard(toCard(item));
  };
}
