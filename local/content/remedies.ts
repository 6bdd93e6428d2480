import { CmsContentType } from '../../src/app/core/content/cms.ts';
import type { Language } from '../../src/app/core/texts/language.ts';
import type { Entry } from './entries.ts';
import { link } from './query.ts';
import { richText } from './rich-text.ts';

interface RemedyTexts {
  titel: string;
  synonyme: string[];
  /** The complaints, then a sentence of their own. */
  wirkt_gegen: string;
  benoetigtes_material: string;
  anwendung: string;
  wirkung: string;
}

const remedy = (id: string, picture: string, texts: Record<Language, RemedyTexts>): Entry => ({
  id,
  type: CmsContentType.HAUSMITTEL,
  fields: (language) => {
    const { titel, synonyme, ...documents } = texts[language];
    const fields = Object.entries(documents).map(([name, markdown]) => [name, richText(markdown)]);
    return { titel, synonyme, bild: link('Asset', picture), ...Object.fromEntries(fields) };
  },
});

export const REMEDIES = [
  remedy('salbei', 'green.emoji-food-beverage', {
    de: {
      titel: 'Gurgeln mit Salbei',
      synonyme: ['Salbeitee'],
      wirkt_gegen:
        'Halsweh, Heiserkeit\n\nGehen Sie zum Arzt, wenn Sie kaum schlucken können oder das Halsweh länger als eine Woche dauert.',
      benoetigtes_material: '- 1 Esslöffel getrocknete Salbeiblätter\n- 2 dl heisses Wasser',
      anwendung:
        'Blätter übergiessen, zehn Minuten ziehen lassen, absieben. Lauwarm dreimal täglich gurgeln und ausspucken.',
      wirkung: 'Salbei beruhigt die gereizte Schleimhaut.',
    },
    fr: {
      titel: 'Gargarismes à la sauge',
      synonyme: ['Tisane de sauge'],
      wirkt_gegen:
        'Mal de gorge, enrouement\n\nConsultez si vous pouvez à peine avaler ou si le mal dure plus d’une semaine.',
      benoetigtes_material: '- 1 cuillère à soupe de feuilles de sauge séchées\n- 2 dl d’eau très chaude',
      anwendung:
        'Verser l’eau sur les feuilles, laisser infuser dix minutes, filtrer. Se gargariser trois fois par jour à tiède, puis recracher.',
      wirkung: 'La sauge apaise la muqueuse irritée.',
    },
    it: {
      titel: 'Gargarismi alla salvia',
      synonyme: ['Tisana alla salvia'],
      wirkt_gegen:
        'Mal di gola, raucedine\n\nVada dal medico se riesce appena a deglutire o se il dolore dura più di una settimana.',
      benoetigtes_material: '- 1 cucchiaio di foglie di salvia essiccate\n- 2 dl di acqua bollente',
      anwendung:
        'Versare l’acqua sulle foglie, lasciare in infusione dieci minuti, filtrare. Fare gargarismi tiepidi tre volte al giorno e sputare.',
      wirkung: 'La salvia calma la mucosa irritata.',
    },
    en: {
      titel: 'Gargling with sage',
      synonyme: ['Sage tea'],
      wirkt_gegen:
        'Sore throat, hoarseness\n\nSee a doctor if you can hardly swallow or if it lasts longer than a week.',
      benoetigtes_material: '- 1 tablespoon of dried sage leaves\n- 200 ml of hot water',
      anwendung:
        'Pour the water over the leaves, wait ten minutes, strain. Gargle lukewarm three times a day and spit it out.',
      wirkung: 'Sage soothes the irritated lining of the throat.',
    },
  }),
  remedy('wadenwickel', 'blue.thermometer', {
    de: {
      titel: 'Wadenwickel',
      synonyme: ['Essigsocken', 'Kühle Wickel'],
      wirkt_gegen:
        'Fieber\n\nRufen Sie den Arzt, wenn das Fieber über 39 °C steigt, länger als drei Tage dauert oder ein Baby betrifft.',
      benoetigtes_material: '- 2 dünne Baumwolltücher\n- 2 Frottiertücher\n- lauwarmes Wasser',
      anwendung:
        'Nur bei warmen Füssen. Tücher anfeuchten, um die Waden legen, Frottiertücher darüber. Nach zehn Minuten abnehmen, höchstens dreimal wiederholen.',
      wirkung: 'Der Wickel führt Wärme ab und senkt das Fieber sanft.',
    },
    fr: {
      titel: 'Compresses sur les mollets',
      synonyme: ['Enveloppements frais'],
      wirkt_gegen:
        'Fièvre\n\nAppelez le médecin si la fièvre dépasse 39 °C, dure plus de trois jours ou touche un bébé.',
      benoetigtes_material: '- 2 linges fins en coton\n- 2 linges éponge\n- de l’eau tiède',
      anwendung:
        'Seulement si les pieds sont chauds. Humidifier les linges, les poser autour des mollets, couvrir de linges éponge. Retirer après dix minutes, répéter trois fois au plus.',
      wirkung: 'La compresse évacue la chaleur et fait baisser doucement la fièvre.',
    },
    it: {
      titel: 'Impacchi ai polpacci',
      synonyme: ['Impacchi freschi'],
      wirkt_gegen:
        'Febbre\n\nChiami il medico se la febbre supera i 39 °C, dura più di tre giorni o riguarda un neonato.',
      benoetigtes_material: '- 2 panni sottili di cotone\n- 2 asciugamani di spugna\n- acqua tiepida',
      anwendung:
        'Solo con i piedi caldi. Inumidire i panni, avvolgerli attorno ai polpacci e coprire con la spugna. Togliere dopo dieci minuti, ripetere al massimo tre volte.',
      wirkung: 'L’impacco sottrae calore e abbassa dolcemente la febbre.',
    },
    en: {
      titel: 'Cool calf wraps',
      synonyme: ['Leg compresses'],
      wirkt_gegen:
        'Fever\n\nCall the doctor if the fever rises above 39 °C, lasts longer than three days or affects a baby.',
      benoetigtes_material: '- 2 thin cotton cloths\n- 2 towels\n- lukewarm water',
      anwendung:
        'Only when the feet are warm. Wet the cloths, put them around the calves, towels over them. Take them off after ten minutes, repeat three times at most.',
      wirkung: 'The wrap takes heat away and gently lowers the fever.',
    },
  }),
  remedy('kochsalz', 'blue.water-drop', {
    de: {
      titel: 'Nasenspülung mit Salzwasser',
      synonyme: ['Kochsalzlösung', 'Nasendusche'],
      wirkt_gegen:
        'Schnupfen, verstopfte Nase\n\nGehen Sie zum Arzt, wenn Stirn oder Wangen stark schmerzen.',
      benoetigtes_material:
        '- 5 dl abgekochtes, lauwarmes Wasser\n- 1 gestrichener Teelöffel Kochsalz\n- Nasenkännchen',
      anwendung:
        'Salz auflösen. Über das Lavabo beugen, durch den Mund atmen und das Wasser von einem Nasenloch ins andere fliessen lassen. Ein- bis zweimal täglich.',
      wirkung: 'Das Salzwasser löst den Schleim und befeuchtet die Nase.',
    },
    fr: {
      titel: 'Rinçage du nez à l’eau salée',
      synonyme: ['Solution saline', 'Douche nasale'],
      wirkt_gegen: 'Rhume, nez bouché\n\nConsultez si le front ou les joues vous font très mal.',
      benoetigtes_material:
        '- 5 dl d’eau bouillie, tiède\n- 1 cuillère à café rase de sel\n- une corne de rinçage',
      anwendung:
        'Dissoudre le sel. Se pencher sur le lavabo, respirer par la bouche et laisser l’eau couler d’une narine à l’autre. Une à deux fois par jour.',
      wirkung: 'L’eau salée dissout le mucus et humidifie le nez.',
    },
    it: {
      titel: 'Lavaggio nasale con acqua salata',
      synonyme: ['Soluzione salina', 'Doccia nasale'],
      wirkt_gegen:
        'Raffreddore, naso chiuso\n\nVada dal medico se ha forti dolori alla fronte o alle guance.',
      benoetigtes_material:
        '- 5 dl di acqua bollita, tiepida\n- 1 cucchiaino raso di sale\n- una lota nasale',
      anwendung:
        'Sciogliere il sale. Chinarsi sul lavandino, respirare con la bocca e lasciare scorrere l’acqua da una narice all’altra. Una o due volte al giorno.',
      wirkung: 'L’acqua salata scioglie il muco e inumidisce il naso.',
    },
    en: {
      titel: 'Rinsing the nose with salt water',
      synonyme: ['Saline solution', 'Nasal shower'],
      wirkt_gegen: 'Cold, blocked nose\n\nSee a doctor if your forehead or cheeks hurt badly.',
      benoetigtes_material:
        '- 500 ml of boiled, lukewarm water\n- 1 level teaspoon of salt\n- a nasal rinsing pot',
      anwendung:
        'Dissolve the salt. Bend over the basin, breathe through your mouth and let the water run from one nostril to the other. Once or twice a day.',
      wirkung: 'Salt water loosens the mucus and moistens the nose.',
    },
  }),
  remedy('waerme', 'warm.self-improvement', {
    de: {
      titel: 'Wärmekissen',
      synonyme: ['Bettflasche', 'Kirschsteinkissen'],
      wirkt_gegen:
        'Rückenschmerzen, Verspannungen\n\nSuchen Sie sofort Hilfe, wenn ein Bein taub oder schwach wird.',
      benoetigtes_material: '- Kirschsteinkissen oder Bettflasche\n- ein Tuch',
      anwendung:
        'Kissen erwärmen, in das Tuch wickeln und zwanzig Minuten auf die schmerzende Stelle legen. Es soll angenehm warm sein, nie heiss. Bewegen Sie sich danach.',
      wirkung: 'Wärme entspannt die Muskeln und lindert den Schmerz.',
    },
    fr: {
      titel: 'Coussin chauffant',
      synonyme: ['Bouillotte', 'Coussin de noyaux de cerises'],
      wirkt_gegen:
        'Mal de dos, tensions\n\nDemandez de l’aide tout de suite si une jambe s’engourdit ou perd sa force.',
      benoetigtes_material: '- un coussin de noyaux de cerises ou une bouillotte\n- un linge',
      anwendung:
        'Chauffer le coussin, l’envelopper dans le linge et le poser vingt minutes à l’endroit douloureux. La chaleur doit être agréable, jamais brûlante. Bougez ensuite.',
      wirkung: 'La chaleur détend les muscles et soulage la douleur.',
    },
    it: {
      titel: 'Cuscino caldo',
      synonyme: ['Borsa dell’acqua calda', 'Cuscino di noccioli'],
      wirkt_gegen:
        'Mal di schiena, tensioni\n\nChieda subito aiuto se una gamba si intorpidisce o perde forza.',
      benoetigtes_material: '- un cuscino di noccioli di ciliegia o una borsa dell’acqua calda\n- un panno',
      anwendung:
        'Scaldare il cuscino, avvolgerlo nel panno e appoggiarlo venti minuti sul punto dolente. Deve essere piacevolmente caldo, mai bollente. Poi si muova.',
      wirkung: 'Il calore rilassa i muscoli e allevia il dolore.',
    },
    en: {
      titel: 'Heat cushion',
      synonyme: ['Hot-water bottle', 'Cherry stone cushion'],
      wirkt_gegen: 'Back pain, tense muscles\n\nGet help at once if a leg becomes numb or weak.',
      benoetigtes_material: '- a cherry stone cushion or a hot-water bottle\n- a cloth',
      anwendung:
        'Warm the cushion, wrap it in the cloth and put it where it hurts for twenty minutes. It should be pleasantly warm, never hot. Move afterwards.',
      wirkung: 'Warmth relaxes the muscles and eases the pain.',
    },
  }),
];
