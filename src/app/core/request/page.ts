/** Which part of a paged result an answer holds. */
export interface Page {
  /** From 0. */
  number: number;
  size?: number;
  /** Of the whole result. */
  totalElements: number;
}

/** What every search tells beside its hits. */
export interface PagedResult {
  page: Page;
  metadata: {
    /** All hits, also those that the server left out. */
    totalIncludingOmitted: number;
    omittedResults: number;
  };
}

/** What a search asks for at least. Not every server repeats it. */
const PAGE_SIZE = 25;

/** Whether there is nothing more to ask for, as long as no page tells otherwise. */
export const isLastPage = (page: Page | null | undefined): boolean =>
  !page || !((page.number + 1) * (page.size ?? PAGE_SIZE) < page.totalElements);
