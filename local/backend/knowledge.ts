import { Hono } from 'hono';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import { type Text, say } from '../texts.ts';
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

/** Complaints, and the home remedies that help, by their id at the content service. */
const SYMPTOMS: Record<string, { name: Text; remedies: string[] }> = {
  'throat-pain': {
    name: { de: 'Halsweh', fr: 'Mal de gorge', it: 'Mal di gola', en: 'Sore throat' },
    remedies: ['salbei'],
  },
  fever: { name: { de: 'Fieber', fr: 'Fièvre', it: 'Febbre', en: 'Fever' }, remedies: ['wadenwickel'] },
  sniffles: {
    name: { de: 'Schnupfen', fr: 'Rhume', it: 'Raffreddore', en: 'Cold' },
    remedies: ['kochsalz', 'salbei'],
  },
  'back-pain': {
    name: { de: 'Rückenschmerzen', fr: 'Mal de dos', it: 'Mal di schiena', en: 'Back pain' },
    remedies: ['waerme'],
  },
};

/** The lexicon. */
export function knowledge(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.post('/symptom/id', async (context) => {
    const { idList, lang } = await context.req.json<{ idList: string[]; lang: string }>();
    const found = idList.flatMap((id) => {
      const symptom = SYMPTOMS[id];
      if (!symptom) return [];
      const name = say(symptom.name, normalizeLanguage(lang));
      return { id, name, hausmittelRef: symptom.remedies, krankheitsbilderRef: [], myguideRef: [] };
    });
    return context.json(found);
  });
  app.get('/medicaments/:productNumber/description', (context) => {
    const medicine = MEDICINES[context.req.param('productNumber')];
    if (!medicine) return refuse(context, 404, 'UNKNOWN_MEDICINE');
    return context.json({ description: context.req.query('language') === 'fr' ? medicine.fr : medicine.de });
  });
  return app;
}
