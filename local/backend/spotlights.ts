import type { Language } from '../../src/app/core/texts/language.ts';
import { type Tone, pictureUrl } from '../pictures.ts';
import { type Text, say } from '../texts.ts';

interface Face {
  type: string;
  color: 'PRIMARY' | 'SECONDARY' | 'WHITE';
  iconColor?: 'PRIMARY' | 'SECONDARY' | 'WHITE';
  picture?: [symbol: string, tone: Tone];
  cardText?: Text;
  linkText?: Text;
  testifierText?: Text;
  routerLink?: string;
  externalLink?: string;
}

interface Card {
  front: Face;
  back?: Face;
}

export const CARDS = {
  remedies: {
    front: {
      type: 'IMAGE_TEXT',
      color: 'PRIMARY',
      iconColor: 'PRIMARY',
      picture: ['emoji-food-beverage', 'green'],
      cardText: {
        de: 'Halsweh? Was jetzt guttut.',
        fr: 'Mal de gorge ? Ce qui soulage.',
        it: 'Mal di gola? Ecco cosa aiuta.',
        en: 'Sore throat? What helps now.',
      },
      linkText: { de: 'Hausmittel', fr: 'Remèdes maison', it: 'Rimedi casalinghi', en: 'Home remedies' },
      routerLink: '/lexikon/hausmittel/home/top',
    },
  },
  checkUp: {
    front: {
      type: 'TEXT',
      color: 'SECONDARY',
      iconColor: 'PRIMARY',
      cardText: {
        de: 'Welche Vorsorge passt zu Ihnen? Ein paar Fragen, eine Empfehlung.',
        fr: 'Quelle prévention vous convient ? Quelques questions, une recommandation.',
        it: 'Quale prevenzione fa per Lei? Alcune domande, una raccomandazione.',
        en: 'Which check-ups are right for you? A few questions, one recommendation.',
      },
      linkText: {
        de: 'Gut vorsorgen',
        fr: 'Rester en bonne santé',
        it: 'Restare in salute',
        en: 'Stay healthy',
      },
      routerLink: '/prevention',
    },
  },
  testimonial: {
    front: {
      type: 'TESTIMONIAL',
      color: 'WHITE',
      iconColor: 'PRIMARY',
      cardText: {
        de: '«Um zehn Uhr abends wusste ich, dass es bis morgen warten kann. Das hat mich beruhigt.»',
        fr: '« À dix heures du soir, je savais que cela pouvait attendre. J’étais rassurée. »',
        it: '«Alle dieci di sera sapevo che poteva aspettare. Mi ha tranquillizzata.»',
        en: '“At ten in the evening I knew that it could wait. That calmed me down.”',
      },
      testifierText: { de: 'Claudia, Thun', fr: 'Claudia, Thoune', it: 'Claudia, Thun', en: 'Claudia, Thun' },
      routerLink: '/symptomchecker',
    },
    back: {
      type: 'TEXT',
      color: 'PRIMARY',
      iconColor: 'WHITE',
      cardText: {
        de: 'Der Symptom-Check fragt nach Ihren Beschwerden und sagt, was der nächste Schritt ist.',
        fr: 'L’évaluation des symptômes vous pose des questions et indique la prochaine étape.',
        it: 'La valutazione dei sintomi Le chiede dei disturbi e indica il prossimo passo.',
        en: 'The Symptom Checker asks about your complaints and tells you the next step.',
      },
      linkText: {
        de: 'Symptom-Check starten',
        fr: 'Évaluer mes symptômes',
        it: 'Valutare i sintomi',
        en: 'Start the Symptom Checker',
      },
      routerLink: '/symptomchecker',
    },
  },
  skin: {
    front: {
      type: 'IMAGE',
      color: 'PRIMARY',
      iconColor: 'PRIMARY',
      picture: ['dermatology', 'warm'],
      linkText: {
        de: 'Hautveränderung prüfen lassen',
        fr: 'Faire examiner une tache',
        it: 'Far controllare la pelle',
        en: 'Have your skin checked',
      },
      routerLink: '/skin-check/start',
    },
  },
  blood: {
    front: {
      type: 'IMAGE_SQUARE',
      color: 'WHITE',
      iconColor: 'PRIMARY',
      picture: ['bloodtype', 'blue'],
      linkText: { de: 'Blut spenden', fr: 'Donner son sang', it: 'Donare il sangue', en: 'Give blood' },
      routerLink: '/blood-donation/start',
    },
  },
  strideo: {
    front: {
      type: 'TEXT',
      color: 'PRIMARY',
      iconColor: 'WHITE',
      cardText: {
        de: 'Profil vervollständigen und strideoPoints erhalten.',
        fr: 'Complétez votre profil et recevez des strideoPoints.',
        it: 'Completi il Suo profilo e riceva strideoPoints.',
        en: 'Complete your profile and receive strideoPoints.',
      },
      linkText: { de: 'Punkte holen', fr: 'Obtenir des points', it: 'Ottenere i punti', en: 'Get points' },
      routerLink: '/strideo-marketing-campaign/start',
    },
  },
  appTour: { front: { type: 'APP_TOUR_REMINDER', color: 'WHITE', iconColor: 'PRIMARY' } },
  /** Newer than the app: it shows what it knows and leaves this out. */
  future: { front: { type: 'VIDEO', color: 'WHITE' } },
} as const satisfies Record<string, Card>;

export type CardName = keyof typeof CARDS;

/** A card as the app gets it: in one language, with the addresses of its pictures. */
export function toSpotlight(name: CardName, hideable: boolean, language: Language, requestUrl: string) {
  const card: Card = CARDS[name];
  const toSide = ({ picture, cardText, linkText, testifierText, ...face }: Face) => ({
    ...face,
    imageUrl: picture && pictureUrl(requestUrl, ...picture),
    cardText: cardText && say(cardText, language),
    linkText: linkText && say(linkText, language),
    testifierText: testifierText && say(testifierText, language),
  });
  return {
    id: name,
    hideable,
    frontside: toSide(card.front),
    backside: card.back ? toSide(card.back) : null,
  };
}
