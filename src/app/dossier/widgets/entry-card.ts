import { Injectable, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { withSubject } from '@vylo/core/texts/string-utils';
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

/**
 * For questions about one of several entries. What the dossier doesn't know yet, such as a new time, comes along.
 * Undefined while nobody knows more than the id.
 */
export function injectEntryName(): (entry: Partial<DossierItem>) => string | undefined {
  const toCard = injectEntryCard();
  const entries = inject(Store).selectSignal(selectEntities);
  return (entry) => {
    const item = { ...entries()[entry.id ?? ''], ...entry } as Partial<DossierItem>;
    return (item.type && nameOfCard(toCard(item as DossierItem))) || undefined;
  };
}

/** For what became of one entry: by then the user may look at the next, and would take the message for that one's. */
export function injectNamedMessage(): (entry: Partial<DossierItem>, message: string) => string {
  const nameOf = injectEntryName();
  return (entry, message) => withSubject(nameOf(entry), message);
}
