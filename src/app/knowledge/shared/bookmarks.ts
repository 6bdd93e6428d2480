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

export const bookmarksLoading = (bookmarks: Bookmarks): Bookmarks => ({
  ...bookmarks,
  list: requestLoading(bookmarks.list),
});

export const bookmarksLoaded = ({ list, taps }: Bookmarks, ids: readonly string[]): Bookmarks => ({
  list: requestSucceeded(list, ids),
  taps: taps.filter(({ isSaved }) => !isSaved),
});

export const bookmarksNotLoaded = (bookmarks: Bookmarks): Bookmarks => ({
  ...bookmarks,
  list: requestFailed(bookmarks.list),
});

export const bookmarkTapped = (bookmarks: Bookmarks, id: string, isMarked: boolean): Bookmarks => ({
  ...bookmarks,
  taps: [...bookmarks.taps, { id, isMarked, isSaved: false }],
});

/** The backend took the oldest tap. */
export const bookmarkSaved = (bookmarks: Bookmarks): Bookmarks => {
  const oldest = oldestOpen(bookmarks);
  return {
    ...bookmarks,
    taps: bookmarks.taps.map((tap) => (tap === oldest ? { ...tap, isSaved: true } : tap)),
  };
};

/** The backend refused the oldest tap. */
export const bookmarkRefused = (bookmarks: Bookmarks): Bookmarks => {
  const oldest = oldestOpen(bookmarks);
  return { ...bookmarks, taps: bookmarks.taps.filter((tap) => tap !== oldest) };
};

const oldestOpen = ({ taps }: Bookmarks) => taps.find(({ isSaved }) => !isSaved);

export const bookmarkedIds = ({ list, taps }: Bookmarks): readonly string[] =>
  taps.reduce((ids, { id, isMarked }) => {
    if (!isMarked) return ids.filter((each) => each !== id);
    return ids.includes(id) ? ids : [...ids, id];
  }, list.data ?? []);
