/*
 * Answers pharmacy searches, details and bookmarks from the list PHARMACIES, which is held in
 * memory. A search filters and sorts a copy of that list, cuts it to the maximum and only then
 * takes out a page. Pharmacies leave through seenBy, which sets the bookmark on a copy, so that
 * the shared list stays the same for every account. Routes with an id look the pharmacy up first
 * and answer 404 when there is none.
 */
import { type Context, Hono } from 'hono';
import { TZDate } from '@date-fns/tz';
import type { HealthServiceType } from '../../src/app/booking/public/health-service-type.ts';
import { normalizeForSearch } from '../../src/app/core/texts/string-utils.ts';
import type { Pharmacy, PharmacySearchResponse } from '../../src/app/pharmacy/public/pharmacy.ts';
import type { PharmacySearchParams } from '../../src/app/pharmacy/public/pharmacy-search.ts';
import {
  type PharmacyServiceFilter,
  getPharmacyServiceByKey,
  pharmacyServiceCatalogue,
} from '../../src/app/pharmacy/public/pharmacy-service-catalogue.ts';
import type { Account } from '../accounts.ts';
import { changeBookmark, idsOfBookmarks } from './bookmarks.ts';
import { distance } from './cities.ts';
import { PHARMACIES, pickUpPharmacies } from './pharmacy-samples.ts';
import { refuse } from './refuse.ts';
import { type Signed, accountIfAny } from './signed.ts';
import { isFreeWithin } from './slots.ts';

/**
 * Page and size come from the query string, not from the body.
 */
type Criteria = Partial<Omit<PharmacySearchParams, 'page' | 'size'>>;

/** More are not given away. */
const MAXIMUM = 100;
/** Slots that are further away do not count as available. */
const DAYS_TO_BOOK = 30;
/**
 * The position has to match getDay(), where 0 is Sunday.
 */
const DAYS = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'];

const find = (id: string) => PHARMACIES.find((pharmacy) => pharmacy.id === id);
const unknown = (context: Context) => refuse(context, 404, 'UNKNOWN_PHARMACY');

/** Found, looked at, remembered. */
export function pharmacies(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.post('/search', async (context) => {
    const found = findPharmacies(await context.req.json<Criteria>());
    // Cut after sorting, so with a place the nearest stay. Of 250 found, 100 are given:
    // totalElements is 100 and omittedResults 150.
    const given = found.slice(0, MAXIMUM);
    // Pages count from 0: page 2 of size 20 takes the entries 40 to 59. Without a size, page 0
    // holds all that is given.
    const number = Number(context.req.query('page') ?? 0);
    const size = Number(context.req.query('size') ?? given.length);
    return context.json<PharmacySearchResponse>({
      content: given
        .slice(number * size, (number + 1) * size)
        .map((pharmacy) => seenBy(accountIfAny(context), pharmacy)),
      page: { number, size, totalElements: given.length },
      metadata: { totalIncludingOmitted: found.length, omittedResults: found.length - given.length },
    });
  });
  app.get('/:id/details', (context) => {
    const pharmacy = find(context.req.param('id'));
    if (!pharmacy) return unknown(context);
    // Slots are looked up by pharmacy, not by service, so all services of one pharmacy get the
    // same answer.
    return context.json<Pharmacy>({
      ...seenBy(accountIfAny(context), pharmacy),
      bookableServices: pharmacy.onlineBookableServices?.map((service) => ({
        service,
        hasAvailabilityWithinLimit: isFreeWithin(DAYS_TO_BOOK, pharmacy.id),
      })),
    });
  });

  app.get('/favorites', (context) => {
    const account = context.get('account');
    // A bookmark whose id matches no pharmacy drops out, because flatMap flattens the empty array
    // away.
    return context.json(
      idsOfBookmarks(account, 'pharmacies')
        .flatMap((id) => find(id) ?? [])
        .map((pharmacy) => seenBy(account, pharmacy)),
    );
  });
  // The pharmacy is checked before the handler from changeBookmark runs, so this route stores no
  // bookmark for an unknown id.
  app.on(['POST', 'DELETE'], '/:id/favorites', (context) =>
    find(context.req.param('id')) ? changeBookmark('pharmacies')(context) : unknown(context),
  );
  return app;
}

/** Guests see no bookmarks. */
const seenBy = (account: Account | undefined, pharmacy: Pharmacy): Pharmacy =>
  account ? { ...pharmacy, favorite: idsOfBookmarks(account, 'pharmacies').includes(pharmacy.id) } : pharmacy;

/** The nearest first, or by name. */
function findPharmacies(criteria: Criteria): Pharmacy[] {
  const place = criteria.geolocation;
  // filter makes a new array, so the sort in place does not reorder PHARMACIES.
  return PHARMACIES.filter((pharmacy) => meets(pharmacy, criteria)).sort((one, other) =>
    place
      ? distance(one.location, place) - distance(other.location, place)
      : one.name.localeCompare(other.name, 'de'),
  );
}

function meets(pharmacy: Pharmacy, criteria: Criteria): boolean {
  const { name, openOn, onlineBookable, geolocation, serviceFilters = [], deliveryTypes } = criteria;
  // Who asks for online booking wants the filtered services to be bookable online too, not merely
  // offered on site.
  const offered = onlineBookable ? pharmacy.onlineBookableServices : pharmacy.services;
  // Criteria that are absent let everything pass. Several service filters must all be met, while
  // one service is enough within a group. For deliveryTypes only its presence counts, not which
  // types it lists.
  return (
    normalizeForSearch(pharmacy.name).includes(normalizeForSearch(name?.trim() ?? '')) &&
    (!openOn || isOpen(pharmacy, openOn)) &&
    (!onlineBookable || Boolean(pharmacy.onlineBookable)) &&
    (!geolocation || distance(pharmacy.location, geolocation) <= geolocation.radius) &&
    (!deliveryTypes || pickUpPharmacies.has(pharmacy.id)) &&
    serviceFilters.every((filter) => servicesOf(filter).some((service) => offered?.includes(service)))
  );
}

/**
 * Without opening hours a pharmacy counts as closed.
 */
function isOpen({ hoursOfOperation = [] }: Pharmacy, instant: string): boolean {
  const there = new TZDate(instant, 'Europe/Zurich');
  // TZDate writes its ISO string in its own zone, so the slice is the local time: 08:30 UTC in
  // January gives 09:30:00.
  const time = there.toISOString().slice(11, 19);
  // Times compare as text, which works because both sides are HH:mm:ss. Opening is inclusive,
  // closing exclusive. A closing time of 00:00:00 means the end of the day: at 23:00 the plain
  // comparison would fail for a pharmacy open from 07:00 to midnight.
  return hoursOfOperation.some(
    ({ daysOfWeek, openingTime, closingTime }) =>
      daysOfWeek.includes(DAYS[there.getDay()] ?? '') &&
      openingTime <= time &&
      (time < closingTime || closingTime === '00:00:00'),
  );
}

/** A group counts as offered with any of its services. */
function servicesOf(filter: PharmacyServiceFilter): HealthServiceType[] {
  // A filter that names no group is taken as a service itself. Keys in a group that lead to no
  // service are left out.
  const group = [...pharmacyServiceCatalogue.values()].find(({ serviceGroup }) => serviceGroup === filter);
  return (
    group?.subServices?.flatMap((key) => getPharmacyServiceByKey(key)?.service ?? []) ?? [
      filter as HealthServiceType,
    ]
  );
}
