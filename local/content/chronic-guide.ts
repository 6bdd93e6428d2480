import { CmsContentType } from '../../src/app/core/content/cms.ts';
import type { Language } from '../../src/app/core/texts/language.ts';
import { type Text, say } from '../texts.ts';
import rows from './chronic-guide.json' with { type: 'json' };
import type { Entry } from './entries.ts';
import { link } from './query.ts';
import { richText } from './rich-text.ts';

interface Page {
  disease: string;
  /** Groups of insurers. */
  insurers: string[];
  /** The first and the last one. */
  trackingGroups?: number[];
  title: Text;
  intro: Text;
  advice: Text;
  /** Services. */
  help: string[];
  everyday: string[];
  asksForOpinion?: boolean;
}

interface Service {
  title: Text;
  text: Text;
  /** The name of a symbol. */
  picture: string;
  internalLink?: string;
  externalLink?: string;
  tessanLabel?: boolean;
}

interface Intro {
  title: Text;
  text: Text;
  icon: string;
  providedBy: Text;
  buttons: { text: Text; link: string }[];
}

const WORDS = {
  advice: {
    de: 'Was Sie selbst tun können',
    fr: 'Ce que vous pouvez faire vous-même',
    it: 'Che cosa può fare Lei',
    en: 'What you can do yourself',
  },
  help: { de: 'Hilfe finden', fr: 'Trouver de l’aide', it: 'Trovare aiuto', en: 'Find help' },
  everyday: { de: 'Im Alltag', fr: 'Au quotidien', it: 'Nella vita quotidiana', en: 'In everyday life' },
  opinion: { de: 'Ihre Meinung', fr: 'Votre avis', it: 'La Sua opinione', en: 'Your opinion' },
} satisfies Record<string, Text>;

const EVERY_TRACKING_GROUP = [0, 99];
const OPINION = 'guide-opinion';

const services = (ids: string[]) => ids.map((id) => `{${id}}`).join('\n\n');
const body = ({ help, everyday }: Page, language: Language) =>
  richText(
    `### ${say(WORDS.help, language)}\n\n${services(help)}\n\n### ${say(WORDS.everyday, language)}\n\n${services(everyday)}`,
  );

const PAGES = Object.entries<Page>(rows.pages).map(([slug, page], index): Entry => {
  const [trackingGroupId, trackingGroupIdEnd] = page.trackingGroups ?? EVERY_TRACKING_GROUP;
  return {
    id: `guide-${slug}`,
    type: CmsContentType.CHRONIC_GUIDE_PAGE,
    fields: (language) => ({
      slug,
      order: index + 1,
      disease: page.disease,
      trackingGroupId,
      trackingGroupIdEnd,
      insurer: page.insurers.map((name) => link('Entry', name)),
      heading1: say(page.title, language),
      intro: richText(say(page.intro, language)),
      accordionTitle: say(WORDS.advice, language),
      accordionText: richText(say(page.advice, language)),
      body: body(page, language),
      ...(page.asksForOpinion && {
        feedbackTitle: say(WORDS.opinion, language),
        feedback: link('Entry', OPINION),
      }),
    }),
  };
});

const SERVICES = Object.entries<Service>(rows.services).map(([id, service]): Entry => ({
  id,
  type: 'chronicGuideService',
  fields: (language) => ({
    heading: say(service.title, language),
    body: say(service.text, language),
    icon: link('Asset', `green.${service.picture}`),
    internalLink: service.internalLink,
    externalLink: service.externalLink,
    tessanLabel: service.tessanLabel,
  }),
}));

const INTROS = Object.entries<Intro>(rows.intros).map(([slug, { buttons, ...intro }]): Entry => {
  const [primary, secondary] = buttons;
  return {
    id: `intro-${slug}`,
    type: CmsContentType.CHRONIC_GUIDE_EXTERNAL_INTRO_PAGE,
    fields: (language) => ({
      slug,
      icon: intro.icon,
      title: say(intro.title, language),
      body: richText(say(intro.text, language)),
      disclaimer: say(intro.providedBy, language),
      primaryButtonText: primary && say(primary.text, language),
      primaryButtonLink: primary?.link,
      secondaryButtonText: secondary && say(secondary.text, language),
      secondaryButtonLink: secondary?.link,
    }),
  };
});

const INSURERS = ['All', 'Tessan', 'Duromel', 'Ostrel', 'Non-partner insurers'].map((name): Entry => ({
  id: name,
  type: 'insurerGroup',
  fields: () => ({ name }),
}));

const opinion: Entry = {
  id: OPINION,
  type: 'chronicGuideFeedback',
  fields: (language) => ({
    heading: say(
      {
        de: 'Hilft Ihnen diese Seite?',
        fr: 'Cette page vous aide-t-elle ?',
        it: 'Questa pagina Le è utile?',
        en: 'Does this page help you?',
      },
      language,
    ),
    body: richText(
      say(
        {
          de: 'Sagen Sie uns, was Ihnen im Alltag noch fehlt.',
          fr: 'Dites-nous ce qui vous manque encore au quotidien.',
          it: 'Ci dica che cosa Le manca ancora nella vita quotidiana.',
          en: 'Tell us what you still miss in everyday life.',
        },
        language,
      ),
    ),
    buttonText: say(
      { de: 'Meinung sagen', fr: 'Donner mon avis', it: 'Dire la mia opinione', en: 'Give your opinion' },
      language,
    ),
    externalLink: 'https://vylo.example/umfrage/chronische-krankheiten',
  }),
};

/** The guide for people with a chronic disease, with all that its pages link to. */
export const CHRONIC_GUIDE: Entry[] = [...PAGES, ...SERVICES, ...INTROS, ...INSURERS, opinion];
