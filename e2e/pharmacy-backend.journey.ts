import { expect } from '@playwright/test';
import type { Pharmacy, PharmacySearchResponse } from '../src/app/pharmacy/public/pharmacy.ts';
import type { PharmacyAvailabilities } from '../src/app/pharmacy/public/pharmacy-appointment.ts';
import { type Api, logInTo } from './api.ts';
import { test } from './world.ts';

const ZURICH = { latitude: 47.3717, longitude: 8.5423 };
const address = { address: 'Seestrasse 14', postalCode: '8002', city: 'Zürich', country: '', state: '' };
const order = {
  pharmacyId: 'org-2a7bb37c371a1c84596af2715f80a465',
  deliveryFullName: { name: 'Luca', surname: 'Meier' },
  homeAddress: address,
  deliveryAddress: address,
  pharmacyQuestions: { pregnant: false, expectedDateOfBirth: null },
};

const search = async (api: Api, criteria: object, page = 0) =>
  (await api('POST', `healthprovider/pharmacies/search?page=${page}&size=25`, criteria))
    .body as PharmacySearchResponse;

test('pharmacies are found by what they offer, and remembered', async ({ request, world }) => {
  const api = await logInTo(request, world);
  const all = await search(api, {}, 3);
  expect(all.page.totalElements).toBe(100);
  expect(all.metadata.omittedResults).toBeGreaterThan(0);
  const late = await search(api, {
    openOn: '2026-07-13T20:00:00Z',
    geolocation: { ...ZURICH, radius: 3 },
  });
  expect(late.content.map(({ id, favorite }) => [id, favorite])).toEqual([['apotheke-bellevue', true]]);

  expect((await api('DELETE', 'healthprovider/pharmacies/apotheke-bellevue/favorites')).status).toBe(204);
  expect((await api('POST', 'healthprovider/pharmacies/nowhere/favorites')).status).toBe(404);
  const mine = (await api('GET', 'healthprovider/pharmacies/favorites')).body as Pharmacy[];
  expect(mine.map(({ id }) => id)).toEqual(['apotheke-seefeld', 'apotheke-rheingasse']);
});

test('a prescription is redeemed once, by an order that makes sense', async ({ request, world }) => {
  const api = await logInTo(request, world, {}, [{ id: 'one', type: 'PRESCRIPTION' }]);
  const send = async (what: string, data: object) =>
    (await api('POST', `medicalstorage/prescriptions/one/${what}`, data)).status;
  const nobody = { name: 'Luca', surname: ' ' };
  const noDate = { ...order.pharmacyQuestions, expectedDateOfBirth: 'invalid' };
  expect(await send('home-redeem', { ...order, deliveryFullName: nobody })).toBe(400);
  expect(await send('home-redeem', { ...order, pharmacyQuestions: noDate })).toBe(400);
  expect(await send('pharmacy-redeem', { pharmacyId: 'apotheke-rheingasse' })).toBe(400);
  expect(await send('home-redeem', order)).toBe(204);
  expect(await send('pharmacy-redeem', { pharmacyId: 'apotheke-bellevue' })).toBe(409);
  const { items } = (await api('GET', 'content/dossier')).body as { items: unknown[] };
  expect(items).toMatchObject([{ id: 'one', status: 'redeemed', pharmacy: { name: 'Amavita' } }]);
});

test('an appointment at a pharmacy moves to a free slot, in time', async ({ request, world }) => {
  const api = await logInTo(request, world, {}, [
    { id: 'soon', type: 'PHARMACY_APPOINTMENT', dateTime: '+20h' },
    { id: 'later', type: 'PHARMACY_APPOINTMENT', dateTime: '+40d 10:00' },
  ]);
  const day = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);
  const query = `startDate=${day(3)}&endDate=${day(10)}&service=VACCINATION_FLU`;
  const { body } = await api(
    'GET',
    `healthprovider/galenicare/locations/apotheke-zum-baeren/timeslots?${query}`,
  );
  const { data } = body as { data: PharmacyAvailabilities };
  const startDateTime = Object.values(data).flat()[0]?.startDateTime ?? '';
  const move = (id: string) =>
    api('PUT', `healthprovider/galenicare/appointments/${id}`, { startDateTime, comment: 'Rollstuhl' });
  expect((await move('soon')).status).toBe(409);
  expect((await move('later')).body).toMatchObject({
    startDateTime: new Date(startDateTime).toISOString(),
    comment: 'Rollstuhl',
  });
  // By now the slot is taken.
  expect((await move('later')).status).toBe(409);
  expect((await api('DELETE', 'healthprovider/galenicare/appointments/later')).status).toBe(204);
});
