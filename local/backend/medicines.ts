import { readFileSync } from 'node:fs';
import type {
  MedicamentArticle,
  MedicamentTag,
  MedicamentsFilterKey,
} from '../../src/app/knowledge/public/medicament.ts';

/** What the lexicon of medicines is written in. */
export type Language = 'de' | 'fr';
type Said<Value = string> = Record<Language, Value>;

interface Form {
  name: Said;
  unit: Said;
  filter?: MedicamentsFilterKey;
  /** A Material Symbol. */
  picture: string;
}

/** A substance in one form and strength, by all who sell it. */
interface Product {
  /** Of the first medicine; those of the others follow. */
  number: number;
  form: string;
  strength: string;
  isSoldByItsName?: boolean;
  /** The name of the original. */
  original?: string;
  /** How many others make it. */
  makers?: number;
  /** Of the original, in francs. */
  unitPrice: number;
  packs: [multiplicator: number, quantity: number][];
  needsPrescription?: boolean;
  isBiological?: boolean;
  barcode?: string;
}

interface Substance {
  name: Said;
  use: Said;
  caution: Said<string[]>;
  /** Ids of what the lexicons begin with. */
  complaints: string[];
  kind: MedicamentsFilterKey;
  products: Product[];
}

export interface Medicine {
  number: number;
  description: Said;
  tags: MedicamentTag[];
  /** Against the original. */
  priceFactor: number;
  form: Form;
  substance: Substance;
  product: Product;
}

interface Chapter {
  code: string;
  title: Said;
  description: Said;
}

const { dosage, leaflet, forms, substances } = JSON.parse(
  readFileSync(new URL('medicines.json', import.meta.url), 'utf8'),
) as { dosage: Said; leaflet: Chapter[]; forms: Record<string, Form>; substances: Substance[] };

/** The same for all: nobody may take a dose from here. */
export const DOSAGE = dosage;
export const LEAFLET = leaflet;

const MAKERS = ['Aarepharm', 'Linthal', 'Jurasan', 'Rigimed'];

/** Two that lack what others have. */
const WITHOUT_PICTURE = 1336633;
const WITHOUT_PRICE = 1102453;
export const hasPicture = ({ number }: Medicine) => number !== WITHOUT_PICTURE;

export const MEDICINES = substances.flatMap((substance) =>
  substance.products.flatMap((product) => medicinesOf(substance, product)),
);

function medicinesOf(substance: Substance, product: Product): Medicine[] {
  const { original, isSoldByItsName, makers = 0, isBiological } = product;
  const form = forms[product.form] as Form;
  const generic: MedicamentTag = isBiological ? 'BIOSIMILAR' : 'GENERIC';
  const all: [name: string | undefined, tags: MedicamentTag[], priceFactor: number][] = [];
  if (isSoldByItsName) all.push([undefined, original ? [generic] : [], 0.7]);
  if (original) all.push([original, ['ORIGINAL'], 1]);
  for (const [index, maker] of MAKERS.slice(0, makers).entries())
    all.push([maker, [generic], 0.8 - index / 10]);
  return all.map(([name, tags, priceFactor], index) => {
    const describe = (language: Language) =>
      [tags.includes('ORIGINAL') ? '' : substance.name[language], name, form.name[language], product.strength]
        .filter(Boolean)
        .join(' ');
    const description = { de: describe('de'), fr: describe('fr') };
    return { number: product.number + index, description, tags, priceFactor, form, substance, product };
  });
}

export function packsOf(
  { number, priceFactor, form, product }: Medicine,
  language: Language,
): MedicamentArticle[] {
  return product.packs.map(([multiplicator, quantity]) => {
    const price = product.unitPrice * priceFactor * multiplicator * quantity;
    return {
      multiplicator,
      quantity,
      quantityUnit: form.unit[language],
      // To five centimes, as it is paid.
      publicPrice: number === WITHOUT_PRICE ? undefined : Math.round(price * 20) / 20,
    };
  });
}
