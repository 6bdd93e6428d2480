import { type Signal, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { type DateDistanceLabels, DateDistancePipe } from '@vylo/core/dates/date-distance.pipe';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { type ListPiece, toPieces } from '@vylo/ui/lists/to-pieces';
import type { Locale } from 'date-fns';
import { afterPaint } from '../after-paint';
import type { DossierFilter } from '../public/dossier-filter';
import type { DossierItem } from '../public/dossier-item';
import { selectFilter, selectFilteredItems, selectItems } from '../public/dossier.selectors';
import { trackDossierSearchResultDisplay } from '../search-tracking';

/** More than a phone shows at once. */
const FIRST_ROWS = 8;
/** Few enough to be drawn between two frames. */
const MORE_ROWS = 6;

export interface DossierRow {
  item: DossierItem;
  /** Stands above the first entry of a time. */
  heading?: string;
}

export interface DossierRows {
  /** All that pass, also those that are not drawn yet. */
  items: Signal<readonly DossierItem[]>;
  pieces: Signal<readonly ListPiece<DossierRow>[]>;
  /** What they were found by, to be marked in them. */
  searchTerm: Signal<string | null>;
  /** Put a `vylo-list-end` below them, which calls `drawMore`. */
  hasMore: Signal<boolean>;
  drawMore(): void;
}

/** The entries that pass search and filter, as far as the user has scrolled. */
export function injectDossierRows(): DossierRows {
  const store = inject(Store);
  const dates = inject(DateFnsService);
  const texts = injectTexts();
  const found = injectFound();
  const loaded = computed(() => found().loaded);
  const items = computed(() => found().items);
  const filter = computed(() => found().filter);
  const isPreview = store.selectSignal(selectIsPreviewUser);

  /**
   * Each search begins at the top. A list that is only loaded anew stays where it is.
   * The rows of the first screens stay for the next letter: to draw them anew would take longer.
   */
  const count = linkedSignal<unknown, number>({
    source: filter,
    computation: (_, previous) => Math.min(previous?.value ?? FIRST_ROWS, FIRST_ROWS + MORE_ROWS),
  });

  /** The moment at which the list came. */
  const now = computed(() => {
    loaded();
    return new Date();
  });
  const headings = computed(() => {
    const { dossier, doctor } = texts();
    const labels = { ...dossier.timeDelimiter, refused: doctor.appointment.bookingStatus.REJECTED };
    return headingsAt(now(), dates.locale[dates.language()], labels);
  });

  const rows = computed((): DossierRow[] => {
    const headingOf = headings();
    const drawn = nextFirst(items(), now(), headingOf, count());
    if (isPreview()) return drawn.map((item) => ({ item }));
    return drawn.map((item, index) => {
      const heading = headingOf(item);
      const isNew = heading !== headingOf(drawn[index - 1]);
      return isNew ? { item, heading } : { item };
    });
  });

  effect(() => trackDossierSearchResultDisplay(items().length));

  return {
    items,
    pieces: computed(() => toPieces(rows())),
    searchTerm: computed(() => filter().searchTerm),
    hasMore: computed(() => count() < items().length),
    drawMore: () => count.update((drawn) => drawn + MORE_ROWS),
  };
}

interface Found {
  /** Of all these. */
  loaded: readonly DossierItem[];
  items: readonly DossierItem[];
  filter: DossierFilter;
}

/** A letter shows before what it finds: who types does not wait until the list is drawn. */
function injectFound(): Signal<Found> {
  const store = inject(Store);
  const loaded = store.selectSignal(selectItems);
  const items = store.selectSignal(selectFilteredItems);
  const filter = store.selectSignal(selectFilter);
  const shownTerm = signal(filter().searchTerm);
  effect((onCleanup) => {
    const { searchTerm } = filter();
    onCleanup(afterPaint(() => shownTerm.set(searchTerm)));
  });
  return linkedSignal<Omit<Found, 'items'>, Found>({
    source: () => ({ loaded: loaded(), filter: filter() }),
    computation: (now, before) => {
      const isShown = now.filter.searchTerm === shownTerm();
      // A list that was loaded anew shows at once: it may be somebody else's.
      return isShown || before?.value.loaded !== now.loaded ? { ...now, items: items() } : before.value;
    },
  });
}

/** The practice has declined it: nobody is expected there. */
const isRefused = (item: DossierItem): boolean =>
  item.type === 'MEDICO_SEARCH_DOCTOR_APPOINTMENT' && item.bookingStatus === 'REJECTED';

/**
 * What lies ahead, the soonest first, and then what is over. The entries come newest first.
 * With an appointment today, all of today stands together.
 */
function nextFirst(
  items: readonly DossierItem[],
  now: Date,
  headingOf: HeadingOf,
  count: number,
): DossierItem[] {
  const moment = now.toISOString();
  const past = items.findIndex(({ dateTime }) => dateTime <= moment);
  const end = past < 0 ? items.length : past;
  const ahead = items.slice(0, end).reverse();
  const listed = [
    ...ahead.filter((item) => !isRefused(item)),
    ...ahead.filter(isRefused),
    ...items.slice(end, end + count),
  ];
  const isUnderFirst = (item: DossierItem) => headingOf(item) === headingOf(listed[0]);
  return [...listed.filter(isUnderFirst), ...listed.filter((item) => !isUnderFirst(item))].slice(0, count);
}

type HeadingOf = (item: DossierItem | undefined) => string | undefined;

/** Each date is read once: rows come piece by piece and with every letter of a search, and all of them ask again. */
function headingsAt(now: Date, locale: Locale, labels: DateDistanceLabels & { refused: string }): HeadingOf {
  const known = new Map<string, string>();
  const pipe = new DateDistancePipe();
  return (item) => {
    if (!item) return undefined;
    if (isRefused(item) && item.dateTime > now.toISOString()) return labels.refused;
    const heading = known.get(item.dateTime) ?? pipe.transform(item.dateTime, now, locale, labels);
    known.set(item.dateTime, heading);
    return heading;
  };
}
