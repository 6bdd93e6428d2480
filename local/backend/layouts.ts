/*
 * Works out what the app's pages show for an insurer, from fixed tables. layoutOf lays the
 * insurer's own wishes over the usual layout, then builds the list of active services from three
 * sources. That list decides which feature cards remain on each page. Everything is computed
 * afresh for each call and nothing is stored.
 */
import { type Insurer, insurersByName } from '../../src/app/profile/public/insurer-registry.ts';
import type { CardName } from './spotlights.ts';

/**
 * Order matters in teasers and shortcuts, because inOrder turns the place in the array into the
 * number that the client gets.
 */
interface Layout {
  cards: CardName[];
  teasers: string[];
  shortcuts: string[];
  services: string[];
}

/**
 * Active for every insurer that layoutOf finds, whatever BY_INSURER says. A card in FEATURES whose
 * type is neither here nor in the two insurer-dependent lists stays hidden.
 */
const EVERYBODY = [
  'ALLERGIES',
  'APPOINTMENT_BOOKING_GOSCHEDULE',
  'APPOINTMENT_BOOKING_MEDICOSEARCH',
  'BLOOD_DONATION',
  'CHRONIC_GUIDE',
  'DOCTOR_CHAT',
  'DOCTOR_SEARCH',
  'DOCUMENT_SHARING_ONDAVIA',
  'DOSSIER',
  'GENERIC_APPOINTMENT_BOOKING',
  'HOME_REMEDIES',
  'MEDICAL_CONDITIONS',
  'MEDICAL_MESSAGES',
  'MEDICATION',
  'ORDER_MEDICATION',
  'PHARMACY_APPOINTMENT_BOOKING',
  'PHARMACY_SEARCH',
  'PREVENTIVE_CARE',
  'PROFILE',
  'SKIN_CHECK',
  'SYMPTOM_CHECKER',
  'VACCINATION',
  'VACCINATION_CONSULTATION',
  'VACCINATION_RECORDS',
];

const USUAL: Layout = {
  cards: ['remedies', 'checkUp', 'appTour'],
  teasers: ['SYMPTOM_CHECKER', 'PREVENTIVE_CARE'],
  shortcuts: ['DOCTOR_SEARCH', 'MEDICATION', 'UPLOAD_MEDICAL_DOCUMENT'],
  services: [],
};

/** What partner insurers ask for in place of the usual. */
const BY_INSURER: Record<string, Partial<Layout>> = {
  Tessan: {
    cards: ['skin', 'checkUp', 'strideo', 'appTour', 'testimonial'],
    shortcuts: ['DOCTOR_SEARCH', 'TELEMEDICINE', 'MEDICATION', 'UPLOAD_MEDICAL_DOCUMENT'],
    services: [
      'APPOINTMENT_BOOKING_OVERVIEW',
      'CALL_TELMED',
      'NAVIGATOR',
      'STRIDEO_MARKETING_CAMPAIGN',
      'TESSAN_TIME_FRAME',
    ],
  },
  Duromel: {
    cards: ['remedies', 'blood', 'testimonial'],
    teasers: ['NAVIGATOR', 'PREVENTIVE_CARE'],
    shortcuts: ['DOCTOR_SEARCH', 'APPOINTMENT_APPROVAL', 'PHARMACY_SEARCH', 'UPLOAD_MEDICAL_DOCUMENT'],
    services: ['APPOINTMENT_APPROVAL', 'APPOINTMENT_BOOKING_OVERVIEW', 'CALL_TELMED', 'NAVIGATOR'],
  },
  Nubra: { cards: ['skin', 'remedies', 'future'] },
  Ostrel: {
    cards: ['checkUp', 'blood'],
    teasers: ['SYMPTOM_CHECKER', 'CORISAL_HEALTH_COACH'],
    shortcuts: ['OSTREL_HOTLINE', 'DOCTOR_SEARCH', 'MEDICATION', 'UPLOAD_MEDICAL_DOCUMENT'],
    services: [
      'APPOINTMENT_BOOKING_OVERVIEW',
      'CALL_TELMED',
      'CORISAL_HEALTH_COACH',
      'NAVIGATOR',
      'OSTREL_HOTLINE',
    ],
  },
};

/** Whom people call depends on who answers for their insurer. */
const BY_TELEMEDICINE: Partial<Record<Insurer['telmedProvider'], string[]>> = {
  KURAVO: ['TELEMEDICINE'],
  MEDGATE: ['CALL_TELMED', 'MEDGATE_KIDS_LINE'],
  SANTE24: ['CALL_TELMED'],
  CONCORDIA: ['CALL_TELMED'],
};

/**
 * The keys are pages, and each array gives the candidates in the order they are shown. An entry
 * here does not switch a service on.
 */
const FEATURES: Record<string, string[]> = {
  GUIDE: [
    'SYMPTOM_CHECKER',
    'HOME_REMEDIES',
    'MEDICATION',
    'MEDICAL_CONDITIONS',
    'SKIN_CHECK',
    'CHRONIC_GUIDE',
    'ALLERGIES',
    'BLOOD_DONATION',
  ],
  DOCTOR: [
    'APPOINTMENT_BOOKING_OVERVIEW',
    'TELEMEDICINE',
    'CALL_TELMED',
    'MEDGATE_KIDS_LINE',
    'DOCTOR_SEARCH',
    'PHARMACY_SEARCH',
    'ORDER_MEDICATION',
    'DOCTOR_CHAT',
    'MEDICAL_MESSAGES',
    'VACCINATION',
  ],
  GUIDE_CURE: ['SYMPTOM_CHECKER', 'HOME_REMEDIES', 'MEDICATION', 'MEDICAL_CONDITIONS', 'SKIN_CHECK'],
  GUIDE_PREVENTION: ['PREVENTIVE_CARE', 'HOME_REMEDIES', 'MEDICATION', 'BLOOD_DONATION'],
  DOCTOR_CURE: ['TELEMEDICINE', 'DOCTOR_SEARCH', 'PHARMACY_SEARCH', 'SKIN_CHECK'],
  DOCTOR_PREVENTION: ['VACCINATION', 'DOCTOR_SEARCH'],
};

const inOrder = (types: string[]) => types.map((type, index) => ({ order: index + 1, type }));

/** What home, guide and doctors show to the customers of an insurer. */
export function layoutOf(insurerName: string) {
  // An unknown name ends here with undefined, so callers have to handle that.
  const insurer = insurersByName.get(insurerName);
  if (!insurer) return undefined;
  // The merge is shallow: a list that an insurer names replaces the usual one as a whole. Nubra
  // names only cards and so keeps the usual teasers and shortcuts, while an insurer without an
  // entry keeps everything.
  const layout = { ...USUAL, ...BY_INSURER[insurerName] };
  const activeServices = [
    ...EVERYBODY,
    ...layout.services,
    ...(BY_TELEMEDICINE[insurer.telmedProvider] ?? []),
  ];
  // Filtering comes before numbering, so hidden cards leave no gaps. If TELEMEDICINE is active on
  // the DOCTOR page but APPOINTMENT_BOOKING_OVERVIEW, CALL_TELMED and MEDGATE_KIDS_LINE are not,
  // TELEMEDICINE gets 1 and DOCTOR_SEARCH gets 2.
  const featureCards = Object.entries(FEATURES).flatMap(([page, types]) =>
    inOrder(types.filter((type) => activeServices.includes(type))).map((card) => ({
      ...card,
      page,
      color: page.endsWith('PREVENTION') ? 'SECONDARY' : 'PRIMARY',
    })),
  );
  // Teasers and shortcuts are not checked against activeServices. UPLOAD_MEDICAL_DOCUMENT is a
  // shortcut, though no service list has it.
  return {
    cards: layout.cards,
    activeServices,
    featureCards,
    teaserCards: inOrder(layout.teasers),
    shortcutItems: inOrder(layout.shortcuts),
  };
}
