import { Hono } from 'hono';
import type { HealthServiceType } from '../../src/app/booking/public/health-service-type.ts';
import { normalizeForSearch } from '../../src/app/core/texts/string-utils.ts';
import type { Pharmacy, PharmacySearchResponse } from '../../src/app/pharmacy/public/pharmacy.ts';
import {
  type PharmacyServiceFilter,
  getPharmacyServiceByKey,
  pharmacyServiceCatalogue,
} from '../../src/app/pharmacy/public/pharmacy-service-catalogue.ts';
import type { Signed } from './signed.ts';

const VACCINATIONS: HealthServiceType[] = [
  'VACCINATION_FLU',
  'VACCINATION_COVID',
  'VACCINATION_TETANUS',
  'VACCINATION_TBE',
  'VACCINATION_SHINGLES',
];
const CHECKS: HealthServiceType[] = ['HEART_CHECK', 'ALLERGY_CHECK', 'DIABETES_CHECK'];

/** Those with services can be booked online. */
const ROWS: [
  id: string,
  name: string,
  street: string,
  postalCode: string,
  city: string,
  HealthServiceType[],
][] = [
  ['apotheke-zum-baeren', 'Apotheke zum Bären', 'Marktgasse 3', '3011', 'Bern', [...VACCINATIONS, ...CHECKS]],
  [
    'apotheke-bellevue',
    'Apotheke Bellevue',
    'Theaterstrasse 14',
    '8001',
    'Zürich',
    [...VACCINATIONS, ...CHECKS],
  ],
  ['apotheke-seefeld', 'Apotheke Seefeld', 'Seefeldstrasse 81', '8008', 'Zürich', VACCINATIONS],
  [
    'pharmacie-du-lac',
    'Pharmacie du Lac',
    'Avenue d’Ouchy 4',
    '1006',
    'Lausanne',
    [...VACCINATIONS, ...CHECKS],
  ],
  ['farmacia-nassa', 'Farmacia Nassa', 'Via Nassa 30', '6900', 'Lugano', ['VACCINATION_FLU', ...CHECKS]],
  ['apotheke-rheingasse', 'Apotheke Rheingasse', 'Rheingasse 9', '4058', 'Basel', []],
];

export const PHARMACIES: Pharmacy[] = ROWS.map(([id, name, street, postalCode, city, services]) => ({
  id,
  name,
  address: { street, postalCode, city },
  telephone: '+41315550160',
  hoursOfOperation: [
    {
      daysOfWeek: ['MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY'],
      openingTime: '08:00:00',
      closingTime: '18:30:00',
    },
    { daysOfWeek: ['SATURDAY'], openingTime: '08:00:00', closingTime: '16:00:00' },
  ],
  services,
  onlineBookable: services.length > 0,
  onlineBookableServices: services,
  oneDocId: services.length > 0 ? `onedoc-${id}` : undefined,
}));

interface Criteria {
  name?: string | null;
  onlineBookable?: boolean;
  serviceFilters?: PharmacyServiceFilter[];
}

export function pharmacies(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.post('/search', async (context) => {
    const criteria = await context.req.json<Criteria>();
    const found = PHARMACIES.filter((pharmacy) => meets(pharmacy, criteria));
    const number = Number(context.req.query('page') ?? 0);
    const size = Number(context.req.query('size') ?? found.length);
    return context.json<PharmacySearchResponse>({
      content: found.slice(number * size, (number + 1) * size),
      page: { number, size, totalElements: found.length },
      metadata: { totalIncludingOmitted: found.length, omittedResults: 0 },
    });
  });
  return app;
}

const meets = (pharmacy: Pharmacy, { name, onlineBookable, serviceFilters = [] }: Criteria): boolean =>
  normalizeForSearch(pharmacy.name).includes(normalizeForSearch(name?.trim() ?? '')) &&
  (!onlineBookable || Boolean(pharmacy.onlineBookable)) &&
  serviceFilters.every((filter) =>
    servicesOf(filter).some((service) => pharmacy.services?.includes(service)),
  );

/** A group counts as offered with any of its services. */
function servicesOf(filter: PharmacyServiceFilter): HealthServiceType[] {
  const group = [...pharmacyServiceCatalogue.values()].find(({ serviceGroup }) => serviceGroup === filter);
  return (
    group?.subServices?.flatMap((key) => getPharmacyServiceByKey(key)?.service ?? []) ?? [
      filter as HealthServiceType,
    ]
  );
}
