import type { Page } from '@vylo/core/request/page';

/** Medicines as the backend tells of them. Prices are in francs; longer texts are markup and may hold links. */

export type MedicamentTag = 'GENERIC' | 'BIOSIMILAR' | 'ORIGINAL';

/** A pack. Some hold several units of the same size, such as two tubes of 50 g. */
export interface MedicamentArticle {
  multiplicator: number;
  quantity: number;
  quantityUnit: string;
  publicPrice?: number;
}

export type SmallestArticle = Partial<MedicamentArticle> & { description?: string };

/** One medicine in a list. */
export interface Medicament {
  productNumber: number;
  /** The name, a blank, then form, strength and the like. */
  description: string;
  tags?: MedicamentTag[];
  /** In results and bookmarks. */
  priceOfSmallestArticle?: number;
  descriptionOfSmallestArticle?: string;
  /** Among the alternatives of another medicine. */
  smallestArticle?: SmallestArticle;
}

export type MedicamentsFilterKey =
  | 'preferenceInexpensive'
  | 'availableOTC'
  | 'availablePrescription'
  | 'productConventionalMedicine'
  | 'productHerbal'
  | 'productHOM'
  | 'productOther'
  | 'formApply'
  | 'formHNO'
  | 'formIngest'
  | 'formInsert';
export type MedicamentsFilter = Readonly<Record<MedicamentsFilterKey, boolean>>;

/** How many hits each key would leave. */
type HitsByFilter = Partial<Record<MedicamentsFilterKey, number>>;

export interface MedicamentSearchPage {
  content: readonly Medicament[];
  page: Page;
  filters: HitsByFilter;
  /** What was searched for in place of a term with a slip in it. */
  replacedSearchTerm?: string;
}

export interface MedicamentFilterCount {
  filters: HitsByFilter;
  total: number;
}

export interface PackageInsertChapter {
  code: string;
  title: string;
  description: string;
}

export interface MedicamentDetails {
  productNumber: number;
  description: string;
  hasPicture: boolean;
  tags?: MedicamentTag[];
  smallestArticle?: SmallestArticle;
  /** What the insured person pays of the price, in percent. */
  costSharePercentage?: number;
  articles?: MedicamentArticle[];
  /** Cheaper ones of an original; of a generic, the originals. */
  alternatives?: Medicament[];
  indication?: string;
  substances?: string[];
  dosage?: string;
  contraindication?: string;
  packageInsert?: PackageInsertChapter[];
}
