/*
 * Turns medicines into what the client shows, either a short entry for lists or the full
 * description with packs, alternatives and leaflet. Both forms share the name, the tags and the
 * smallest pack. Texts are picked in the language that is handed through, and prices come from
 * packsOf.
 */
import { fillPlaceholders } from '../../src/app/core/texts/string-utils.ts';
import type {
  Medicament,
  MedicamentDetails,
  PackageInsertChapter,
  SmallestArticle,
} from '../../src/app/knowledge/public/medicament.ts';
import {
  DOSAGE,
  LEAFLET,
  type Language,
  MEDICINES,
  type Medicine,
  hasPicture,
  packsOf,
} from './medicines.ts';

/** This one leaves the dosage to the pharmacy. */
const LEAFLET_WITHOUT_DOSAGE = 1518720;

/** One medicine in a list. */
export function toMedicament(medicine: Medicine, language: Language): Medicament {
  // publicPrice can be undefined, since packsOf gives no price for one of the medicines.
  const { publicPrice, description } = smallestPack(medicine, language);
  return {
    ...nameAndTags(medicine, language),
    priceOfSmallestArticle: publicPrice,
    descriptionOfSmallestArticle: description,
  };
}

/**
 * The cost share is 40 percent for originals and 10 for all others, including medicines without
 * tags. Alternatives carry only name, tags and smallest pack, not their own alternatives, so the
 * description does not nest further.
 */
export function toDetails(medicine: Medicine, language: Language): MedicamentDetails {
  const { substance, tags } = medicine;
  return {
    ...nameAndTags(medicine, language),
    hasPicture: hasPicture(medicine),
    smallestArticle: smallestPack(medicine, language),
    costSharePercentage: tags.includes('ORIGINAL') ? 40 : 10,
    articles: packsOf(medicine, language),
    alternatives: alternativesOf(medicine).map((alternative) => ({
      ...nameAndTags(alternative, language),
      smallestArticle: smallestPack(alternative, language),
    })),
    indication: `<p>${substance.use[language]}</p>`,
    substances: [substance.name[language]],
    dosage: DOSAGE[language],
    contraindication: cautionOf(medicine, language),
    packageInsert: leafletOf(medicine, language),
  };
}

/**
 * An empty list of tags becomes undefined, so that JSON leaves the field out.
 */
const nameAndTags = ({ number, description, tags }: Medicine, language: Language) => ({
  productNumber: number,
  description: description[language],
  tags: tags.length > 0 ? tags : undefined,
});

/**
 * Takes the first pack without comparing sizes, so the packs of a product have to begin with the
 * smallest. Its description is made of quantity and unit: 20 and "Tabletten" give "20 Tabletten".
 */
function smallestPack(medicine: Medicine, language: Language): SmallestArticle {
  const [pack] = packsOf(medicine, language);
  return { ...pack, description: `${pack?.quantity} ${pack?.quantityUnit}` };
}

/** The same substance in the same strength: cheaper ones of an original, originals of the others. */
const alternativesOf = ({ substance, product, tags }: Medicine) =>
  MEDICINES.filter(
    (other) =>
      other.substance === substance &&
      other.product.strength === product.strength &&
      other.tags.includes('ORIGINAL') !== tags.includes('ORIGINAL'),
  );

/**
 * Serves both as the contraindication in the details and as the value for the leaflet's caution.
 */
const cautionOf = ({ substance }: Medicine, language: Language) =>
  `<ul>${substance.caution[language].map((each) => `<li>${each}</li>`).join('')}</ul>`;

function leafletOf(medicine: Medicine, language: Language): PackageInsertChapter[] {
  // The keys are the names by which the chapters can ask for a value. One set of chapters thus
  // serves all medicines.
  const values: Record<string, string> = {
    use: medicine.substance.use[language],
    caution: cautionOf(medicine, language),
    dosage: DOSAGE[language],
    substance: medicine.substance.name[language],
  };
  // A chapter is dropped only if both hold: its code is "dosierung" and the medicine is the one
  // named above. That medicine keeps its other chapters, and everyone else keeps them all.
  return LEAFLET.filter(({ code }) => code !== 'dosierung' || medicine.number !== LEAFLET_WITHOUT_DOSAGE).map(
    ({ code, title, description }) => ({
      code,
      title: title[language],
      description: fillPlaceholders(description[language], values),
    }),
  );
}
