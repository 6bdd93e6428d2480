import type { Pharmacy, PharmacySearchResponse } from '@vylo/pharmacy/public/pharmacy';

/** Called after its id, with what matters to the test. */
export const pharmacy = (id: string, details: Partial<Pharmacy> = {}): Pharmacy => ({
  id,
  name: `Apotheke ${id}`,
  ...details,
});

/** A page of search results. */
export const pharmaciesFound = (
  content: Pharmacy[],
  { number = 0, totalElements = content.length } = {},
): PharmacySearchResponse => ({
  content,
  page: { number, size: 25, totalElements },
  metadata: { totalIncludingOmitted: totalElements, omittedResults: 0 },
});
