import { Injectable, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectPerson } from '@vylo/profile/public/profile.selectors';
import type { DossierItem } from '../public/dossier-item';
import { selectEntities } from '../public/dossier.selectors';
import { type DossierCard, toDossierCard } from './dossier-card';

/** Each is made once: with every letter of a search the rows change their entries. */
@Injectable({ providedIn: 'root' })
class EntryCards {
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly user = this.store.selectSignal(selectPerson);

  readonly cardOf = computed(() => {
    const texts = this.texts();
    const user = this.user();
    const known = new WeakMap<DossierItem, DossierCard>();
    return (item: DossierItem): DossierCard => {
      const card = known.get(item) ?? toDossierCard(item, texts, user);
      known.set(item, card);
      return card;
    };
  });
}

/** What an entry shows of itself to this user. */
export function injectEntryCard(): (item: DossierItem) => DossierCard {
  const cards = inject(EntryCards);
  return (item) => cards.cardOf()(item);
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
