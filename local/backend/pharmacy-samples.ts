/*
 * Builds the pharmacies that the routes search, show and book. Samples written by hand cover the
 * special cases, and two more are generated for every entry in CITIES. All samples run through
 * toPharmacy, which fills in what is usual. A last pharmacy skips that step and has just an id and
 * a name, so it is not among those for pick-up either. Everything is computed once on loading, so
 * constants such as USUAL_HOURS have to stand above the lists that use them.
 */
import type { HealthServiceType } from '../../src/app/booking/public/health-service-type.ts';
import type { OpeningHoursInterval, Pharmacy } from '../../src/app/pharmacy/public/pharmacy.ts';
import { CITIES } from './cities.ts';

const VACCINATIONS: HealthServiceType[] = [
  'VACCINATION_FLU',
  'VACCINATION_COVID',
  'VACCINATION_TETANUS',
  'VACCINATION_TBE',
  'VACCINATION_SHINGLES',
];
const CHECKS: HealthServiceType[] = [
  'HEART_CHECK',
  'ALLERGY_CHECK',
  'DIABETES_CHECK',
  'BLOOD_PRESSURE',
  'BLOOD_SUGAR',
  'CHOLESTEROL',
  'SKIN_CHECK',
  'COLON_CANCER_SCREENING',
  'PRIMARY_CARE',
];

const WORKDAYS = ['MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY'];
const EVERY_DAY = [...WORKDAYS, 'SATURDAY', 'SUNDAY'];
/**
 * Takes HH:mm with two digits and adds the seconds, since opening hours are later compared as
 * text. As an end, 00:00 stands for midnight.
 */
const open = (daysOfWeek: string[], from: string, to: string): OpeningHoursInterval => ({
  daysOfWeek,
  openingTime: `${from}:00`,
  closingTime: `${to}:00`,
});
const USUAL_HOURS = [open(WORKDAYS, '08:00', '18:30'), open(['SATURDAY'], '08:00', '16:00')];
/**
 * Closed from 12:00 to 13:30 and on weekends. The afternoon stands first, so readers of the hours
 * must not count on their order.
 */
const WITH_LUNCH_BREAK = [open(WORKDAYS, '13:30', '18:30'), open(WORKDAYS, '08:00', '12:00')];

/** What is absent is the usual. Nothing but a name is sure. */
interface Sample extends Pick<Pharmacy, 'id' | 'name' | 'services'> {
  /**
   * The order matters, as toPharmacy takes the parts by position.
   */
  address?: [street: string, postalCode: string, city: string];
  /**
   * Absent means USUAL_HOURS, not closed.
   */
  hours?: OpeningHoursInterval[];
  /** Can only be called or visited. */
  isOffline?: boolean;
  /**
   * Leaves the location undefined, although the address is known.
   */
  hasNoPosition?: boolean;
  /** What a prescription names cannot be ordered for pick-up. */
  hasNoPickUp?: boolean;
}

/**
 * The ids are referred to elsewhere: the sample appointment takes place at apotheke-zum-baeren. A
 * pharmacy can lack online booking for two reasons, being offline or having no services, and there
 * are samples of both.
 */
const NAMED: Sample[] = [
  {
    id: 'apotheke-zum-baeren',
    name: 'Apotheke zum Bären',
    address: ['Marktgasse 3', '3011', 'Bern'],
    services: [...VACCINATIONS, ...CHECKS],
  },
  {
    id: 'apotheke-bellevue',
    name: 'Apotheke Bellevue',
    address: ['Theaterstrasse 14', '8001', 'Zürich'],
    services: [...VACCINATIONS, ...CHECKS],
    hours: [open(EVERY_DAY, '07:00', '00:00')],
  },
  // Under the same roof as the one before.
  {
    id: 'apotheke-theater',
    name: 'Theater-Apotheke',
    address: ['Theaterstrasse 14', '8001', 'Zürich'],
    services: ['PRIMARY_CARE'],
    isOffline: true,
  },
  // Booked out for weeks.
  {
    id: 'apotheke-seefeld',
    name: 'Apotheke Seefeld',
    address: ['Seefeldstrasse 81', '8008', 'Zürich'],
    services: VACCINATIONS,
  },
  {
    id: 'pharmacie-du-lac',
    name: 'Pharmacie du Lac',
    address: ['Avenue d’Ouchy 4', '1006', 'Lausanne'],
    services: [...VACCINATIONS, ...CHECKS],
  },
  {
    id: 'farmacia-nassa',
    name: 'Farmacia Nassa',
    address: ['Via Nassa 30', '6900', 'Lugano'],
    services: ['VACCINATION_FLU', ...CHECKS],
  },
  {
    id: 'apotheke-rheingasse',
    name: 'Apotheke Rheingasse',
    address: ['Rheingasse 9', '4058', 'Basel'],
    services: [],
    hasNoPickUp: true,
  },
  {
    id: 'apotheke-impfpunkt',
    name: 'Apotheke Impfpunkt',
    address: ['Löwenstrasse 2', '8001', 'Zürich'],
    services: ['VACCINATION_COVID'],
  },
  {
    id: 'apotheke-montag',
    name: 'Dorfapotheke Lindenhof',
    address: ['Dorfplatz 1', '8820', 'Wädenswil'],
    hours: [open(['MONDAY'], '09:00', '11:30')],
    isOffline: true,
  },
  {
    id: 'apotheke-neubau',
    name: 'Apotheke Neubau',
    address: ['Neue Strasse 1', '8005', 'Zürich'],
    services: ['BLOOD_PRESSURE'],
    hasNoPosition: true,
  },
];

/**
 * Names and streets belong together by position, so both lists need the same length. The number of
 * names decides how many pharmacies a city gets.
 */
const NAMES_BY_LANGUAGE = {
  de: { names: ['Bahnhof-Apotheke', 'Stern-Apotheke'], streets: ['Bahnhofplatz', 'Hauptstrasse'] },
  fr: {
    names: ['Pharmacie de la Gare', 'Pharmacie de l’Étoile'],
    streets: ['Place de la Gare', 'Grand-Rue'],
  },
  it: { names: ['Farmacia della Stazione', 'Farmacia Stella'], streets: ['Piazza Stazione', 'Via Centrale'] },
};
/**
 * By the first digits of the postal code: 1006 is French, 6900 Italian, 6300 German, as is
 * whatever matches neither pattern.
 */
const languageAt = (zipcode: string) =>
  /^(1|20|23|28)/.test(zipcode) ? 'fr' : /^6[5-9]/.test(zipcode) ? 'it' : 'de';

/** Two in every city, so that there is enough to search, filter, page and map. */
const everywhere = CITIES.flatMap(({ city, zipcode }, index): Sample[] => {
  const { names, streets } = NAMES_BY_LANGUAGE[languageAt(zipcode)];
  // The first of a city offers everything and can be booked, the second is offline and has a third
  // of the checks. With index 1 these are the checks at 2, 5 and 8: diabetes, cholesterol and
  // primary care. In every fifth city neither takes orders for pick-up. The postal code makes the
  // id, so it must not occur twice in CITIES.
  return names.map((name, number) => ({
    id: `pharmacy-${zipcode}-${number + 1}`,
    name: `${name} ${city}`,
    address: [`${streets[number]} ${(index % 9) + 1}`, zipcode, city],
    services:
      number === 0 ? [...VACCINATIONS, ...CHECKS] : CHECKS.filter((_, each) => (each + index) % 3 === 0),
    hours: number === 0 ? USUAL_HOURS : WITH_LUNCH_BREAK,
    isOffline: number === 1,
    hasNoPickUp: index % 5 === 0,
  }));
});

const samples = [...NAMED, ...everywhere];

/** As strangers see them: bookmarks and free slots are added to the answer. */
export const PHARMACIES: readonly Pharmacy[] = [
  ...samples.map(toPharmacy),
  { id: 'apotheke-ohne-angaben', name: 'Apotheke Römerweg' },
];

/** Where what a prescription names can be ordered and picked up. */
export const pickUpPharmacies = new Set(
  samples.filter(({ hasNoPickUp }) => !hasNoPickUp).map(({ id }) => id),
);

/**
 * The rest gathers the flags that say what a pharmacy lacks. The services array is passed on as it
 * is, and some samples share one, so it must not be changed in place.
 */
function toPharmacy({ id, name, address, services, hours, ...missing }: Sample): Pharmacy {
  const [street, postalCode, city] = address ?? [];
  // Takes both: apotheke-rheingasse is not offline, but has no services and so cannot be booked.
  const isBookable = !missing.isOffline && Boolean(services?.length);
  return {
    id,
    name,
    address: { street, postalCode, city },
    telephone: '+41315550160',
    email: `${id}@pharmacies.example`,
    location: missing.hasNoPosition ? undefined : locationOf(street, postalCode, city),
    hoursOfOperation: hours ?? USUAL_HOURS,
    services,
    onlineBookable: isBookable,
    onlineBookableServices: isBookable ? services : [],
    oneDocId: isBookable ? `onedoc-${id}` : undefined,
    privacyPolicyUrl: `https://${id}.example/privacy`,
  };
}

/** Pharmacies of one city lie a few streets apart. */
function locationOf(street = '', postalCode?: string, name?: string): Pharmacy['location'] {
  // The postal code goes first. One that CITIES does not list falls back to the city's name, and
  // if that is unknown too, there is no location.
  const place =
    CITIES.find(({ zipcode }) => zipcode === postalCode) ?? CITIES.find(({ city }) => city === name);
  // Between 0 and 0.003 degrees, to the north and west. "Marktgasse 3" has 12 characters, 12 % 7
  // is 5, which gives 0.0025. The same address gives the same point, so two pharmacies under one
  // roof coincide on the map.
  const shift = (street.length % 7) / 2000;
  return place && { latitude: place.latitude + shift, longitude: place.longitude - shift };
}
