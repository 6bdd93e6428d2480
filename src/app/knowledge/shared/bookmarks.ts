import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';

interface Tap {
  id: string;
  isMarked: boolean;
  isSaved: boolean;
}

/**
 * What the user has marked in a lexicon, by id. Taps count at once and are kept apart from the list until that
 * knows of them: so no late answer puts a mark out, and a refused tap leaves nothing behind.
 * The backend has to get them one after another, and after each that it took the list has to be loaded anew.
 */
export interface Bookmarks {
  /** As the backend told it. */
  list: RequestState<readonly string[] | undefined>;
  /** Oldest first. */
  taps: readonly Tap[];
}

export const initialBookmarks: Bookmarks = { list: initialRequestState<readonly string[]>(), taps: [] };

const oldestOpen = ({ taps }: Bookmarks) => taps.find(({ isSaved }) => !isSaved);

type BookmarksIn<S> = { [Field in keyof S]: S[Field] extends Bookmarks ? Field : never }[keyof S];

/**
 * For actions that change a slice's bookmarks and nothing else. The word is what the action calls its data:
 *
 *   const favorites = bookmarksOf<RemediesState>('favorites');
 *   on(remedyMarked, favorites.tapped('remedyId', true)),
 *   on(markSaved, favorites.saved),
 */
export function bookmarksOf<S>(field: BookmarksIn<S>) {
  const turnInto =
    (change: (bookmarks: Bookmarks) => Partial<Bookmarks>) =>
    (state: S): S => {
      const bookmarks = state[field] as Bookmarks;
      return { ...state, [field]: { ...bookmarks, ...change(bookmarks) } };
    };
  return {
    loading: turnInto(({ list }) => ({ list: requestLoading(list) })),
    loaded:
      <Word extends string>(ids: Word) =>
      (state: S, action: Record<NoInfer<Word>, readonly string[]>): S =>
        turnInto(({ list, taps }) => ({
          list: requestSucceeded(list, action[ids]),
          taps: taps.filter(({ isSaved }) => !isSaved),
        }))(state),
    notLoaded: turnInto(({ list }) => ({ list: requestFailed(list) })),
    tapped:
      <Word extends string>(id: Word, isMarked: boolean) =>
      (state: S, action: Record<NoInfer<Word>, string | number>): S =>
        turnInto(({ taps }) => ({
          taps: [...taps, { id: String(action[id]), isMarked, isSaved: false }],
        }))(state),
    /** The backend took the oldest tap. */
    saved: turnInto((bookmarks) => {
      const oldest = oldestOpen(bookmarks);
      return { taps: bookmarks.taps.map((tap) => (tap === oldest ? { ...tap, isSaved: true } : tap)) };
    }),
    /** The backend refused the oldest tap. */
    refused: turnInto((bookmarks) => {
      const oldest = oldestOpen(bookmarks);
      return { taps: bookmarks.taps.filter((tap) => tap !== oldest) };
    }),
  };
}

export const bookmarkedIds = ({ list, taps }: Bookmarks): readonly string[] =>
  taps.reduce((ids, { id, isMarked }) => {
    if (!isMarked) return ids.filter((each) => each !== id);
    return ids.includes(id) ? ids : [...ids, id];
  }, list.data ?? []);
