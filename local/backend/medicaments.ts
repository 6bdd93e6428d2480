/*
 * Serves the lexicon of medicines: pages of search results, counts for the filters, single
 * medicines and a person's bookmarks. The two search routes share one helper that reads the query,
 * so the count and the list agree for the same parameters. Most routes take their language from
 * the query, but the list of bookmarks goes by a header.
 */
import { type Context, Hono } from 'hono';
import { changeBookmark, idsOfBookmarks } from './bookmarks.ts';
import { toDetails, toMedicament } from './medicine-details.ts';
import { searchMedicines } from './medicine-search.ts';
import { type Language, MEDICINES } from './medicines.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

/** Medicines: found, described and marked. */
export function medicaments(): Hono<Signed> {
  const app = new Hono<Signed>();
  // This route and filterCount have to be registered before the one for :productNumber, which
  // would otherwise take "pageable" for a number and answer 404.
  app.get('/medicaments/pageable', (context) => {
    const { page = '0', size = '20' } = context.req.query();
    const { medicines, ...more } = search(context);
    // Pages count from zero: page 1 with size 20 takes the medicines from index 20 up to, but not
    // including, 40. A page beyond the end is empty, while totalElements still counts all matches.
    const [number, length] = [Number(page), Number(size)];
    const content = medicines
      .slice(number * length, (number + 1) * length)
      .map((medicine) => toMedicament(medicine, languageOf(context)));
    return context.json({
      content,
      page: { number, size: length, totalElements: medicines.length },
      ...more,
    });
  });
  app.get('/medicaments/filterCount', (context) => {
    const { medicines, ...more } = search(context);
    return context.json({ total: medicines.length, ...more });
  });
  // An unknown code is no error: productNumber is undefined, JSON leaves it out, and the client
  // gets an empty object. Medicines of one product share its barcode, and the first of them is
  // returned.
  app.get('/medicaments/barcode/:code', (context) =>
    context.json({
      productNumber: MEDICINES.find(({ product }) => product.barcode === context.req.param('code'))?.number,
    }),
  );
  app.get('/medicaments/:productNumber/description', (context) => {
    const medicine = find(context.req.param('productNumber'));
    return medicine
      ? context.json({ description: medicine.description[languageOf(context)] })
      : refuse(context, 404, 'UNKNOWN_MEDICINE');
  });
  app.get('/medicaments/:productNumber', (context) => {
    const medicine = find(context.req.param('productNumber'));
    return medicine
      ? context.json(toDetails(medicine, languageOf(context)))
      : refuse(context, 404, 'UNKNOWN_MEDICINE');
  });
  app.get('/medicine/favorites', (context) => {
    // Italian readers get French, as there are only two languages: "it-CH" gives fr, "en" gives
    // de. Only the beginning of the header counts.
    const language = /^(fr|it)/.test(context.req.header('accept-language') ?? '') ? 'fr' : 'de';
    // Bookmarks whose id fits no medicine are left out.
    const marked = idsOfBookmarks(context.get('account'), 'medicines').flatMap((id) => find(id) ?? []);
    return context.json(marked.map((medicine) => toMedicament(medicine, language)));
  });
  app.on(['POST', 'DELETE'], '/medicine/:id/favorites', changeBookmark('medicines'));
  return app;
}

/**
 * Compared as text, so "01518720" does not find 1518720.
 */
const find = (productNumber: string) => MEDICINES.find(({ number }) => String(number) === productNumber);

const languageOf = (context: Context): Language => (context.req.query('language') === 'fr' ? 'fr' : 'de');

const search = (context: Context) => {
  const { search: term = '', filter = '' } = context.req.query();
  return searchMedicines(term, filter, languageOf(context));
};
