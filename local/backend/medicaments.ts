import { Hono } from 'hono';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

/** Medicines by product number, in the two languages that the lexicon speaks. */
const MEDICINES: Record<string, { de: string; fr: string }> = {
  '1336630': { de: 'Paracetamol Tabletten 500 mg', fr: 'Paracétamol comprimés 500 mg' },
  '1026310': { de: 'Ibuprofen Filmtabletten 400 mg', fr: 'Ibuprofène comprimés pelliculés 400 mg' },
  '1274519': { de: 'Dexpanthenol Creme 5 %', fr: 'Dexpanthénol crème 5 %' },
  '1381447': { de: 'Cetirizin Filmtabletten 10 mg', fr: 'Cétirizine comprimés pelliculés 10 mg' },
  '1063992': { de: 'Xylometazolin Dosierspray', fr: 'Xylométazoline spray doseur' },
};

export function medicaments(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/medicaments/:productNumber/description', (context) => {
    const medicine = MEDICINES[context.req.param('productNumber')];
    if (!medicine) return refuse(context, 404, 'UNKNOWN_MEDICINE');
    return context.json({ description: context.req.query('language') === 'fr' ? medicine.fr : medicine.de });
  });
  return app;
}
