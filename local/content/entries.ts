import { APP_STATUS_ENTRY_ID, CmsContentType } from '../../src/app/core/content/cms.ts';
import { environment } from '../../src/app/core/settings/environment.ts';
import type { Language } from '../../src/app/core/texts/language.ts';
import { say } from '../texts.ts';
import { CHRONIC_GUIDE } from './chronic-guide.ts';
import { TOP_SYMPTOMS } from './complaints.ts';
import { CONDITIONS } from './conditions.ts';
import { SEARCH_ENTRIES } from './discover.ts';
import { published } from './published.ts';
import { REMEDIES } from './remedies.ts';
import { document, richText } from './rich-text.ts';

export interface Entry {
  id: string;
  type: string;
  fields: (language: Language) => Record<string, unknown>;
}

const appStatus: Entry = {
  id: APP_STATUS_ENTRY_ID,
  type: CmsContentType.APP_STATUS,
  fields: (language) => ({
    disabled: published.disabled,
    disabledMessage: richText(
      say(
        {
          de: 'Wir arbeiten gerade an Vylo. Bitte versuchen Sie es in einigen Minuten wieder. Im Notfall wählen Sie **144**.',
          fr: 'Nous travaillons sur Vylo. Veuillez réessayer dans quelques minutes. En cas d’urgence, composez le **144**.',
          it: 'Stiamo lavorando a Vylo. Riprovi tra qualche minuto. In caso d’emergenza chiami il **144**.',
          en: 'We are working on Vylo. Please try again in a few minutes. In an emergency, call **144**.',
        },
        language,
      ),
    ),
    minVersion: published.minVersion,
    minVersionMessage: richText(
      say(
        {
          de: 'Diese Version von Vylo wird nicht mehr unterstützt. Bitte laden Sie die neue.',
          fr: 'Cette version de Vylo n’est plus prise en charge. Veuillez télécharger la nouvelle.',
          it: 'Questa versione di Vylo non è più supportata. Scarichi quella nuova.',
          en: 'This version of Vylo is no longer supported. Please get the new one.',
        },
        language,
      ),
    ),
    infoVersion: published.infoVersion,
    infoVersionMessage: richText(
      say(
        {
          de: 'Es gibt eine neue Version von Vylo.',
          fr: 'Une nouvelle version de Vylo est disponible.',
          it: 'È disponibile una nuova versione di Vylo.',
          en: 'There is a new version of Vylo.',
        },
        language,
      ),
    ),
  }),
};

const featureToggles: Entry = {
  id: environment.featureToggleEntryId,
  type: CmsContentType.FEATURE_TOGGLE,
  fields: () => ({ featureToggle: published.featureToggle }),
};

const imprint: Entry = {
  id: 'imprint',
  type: CmsContentType.GENERAL_CONTENT,
  fields: (language) => ({
    key: 'impressum',
    category: 'legal',
    order: 1,
    title: say({ de: 'Impressum', fr: 'Mentions légales', it: 'Impressum', en: 'Legal notice' }, language),
    content: document('imprint', language),
  }),
};

/** How people get the file out of the service that keeps it. */
const myVaccines: Entry = {
  id: 'my-vaccines',
  type: CmsContentType.GENERAL_CONTENT,
  fields: (language) => ({
    key: 'myVaccinesUpload',
    category: 'dossier',
    order: 1,
    title: say(
      {
        de: 'Impfausweis hinzufügen',
        fr: 'Ajouter le carnet de vaccination',
        it: 'Aggiungere il libretto delle vaccinazioni',
        en: 'Add your vaccination record',
      },
      language,
    ),
    content: document('my-vaccines', language),
  }),
};

const termsOfUse = (version: string): Entry => ({
  id: `terms-${version}`,
  type: CmsContentType.TERMS_OF_USE,
  fields: (language) => ({
    version,
    content: document('terms', language),
    privacyPolicyContent: document('privacy', language),
  }),
});

/** All that editors have published. */
export const entries = (): Entry[] => [
  appStatus,
  featureToggles,
  imprint,
  myVaccines,
  ...published.terms.map(termsOfUse),
  ...SEARCH_ENTRIES,
  ...CONDITIONS,
  ...REMEDIES,
  ...TOP_SYMPTOMS,
  ...CHRONIC_GUIDE,
];
