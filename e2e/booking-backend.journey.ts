import { expect } from '@playwright/test';
import type { Flow, FlowType } from '../src/app/booking/public/flow.ts';
import { type Api, logInTo } from './api.ts';
import { test } from './world.ts';

/** Far enough away to be cancelled. */
const MONTH = new Date(Date.UTC(new Date().getFullYear(), new Date().getMonth() + 2)).toISOString();
const ADDRESS = { street: 'Seestrasse 14', zipCode: '8002', city: 'Zürich', cardNumber: '' };
const SUMMARY = { comment: '', thirdPerson: null, userNewData: ADDRESS, existingClient: null };

/** Answers each step of a flow as the app does. */
async function startFlow(api: Api, flowType: FlowType, data: object) {
  const start = { flowEntityId: null, flowType, step: { stepId: 'start', stepType: 'START', data } };
  let flow = (await api('POST', 'flowengine/flows', start)).body as Flow;
  const ask = (what: string, answer: unknown) =>
    api('POST', `flowengine/flows/${flow.flowEntityId}/${what}`, {
      ...flow,
      step: { ...flow.step, data: answer },
    });
  return {
    step: () => flow.step,
    /** Gives the kind of the step that follows. */
    async next(answer: unknown) {
      flow = (await ask('next', answer)).body as Flow;
      return flow.step.stepType;
    },
    refuses: async (answer: unknown) => (await ask('next', answer)).status,
    async slotAt(time: string) {
      const { body } = await ask('refresh', { answer: MONTH });
      const { options } = (body as { step: { data: { options: string[] } } }).step.data;
      return options.find((slot) => slot.slice(11, 16) === time);
    },
  };
}

const dossierOf = async (api: Api) =>
  ((await api('GET', 'content/dossier')).body as { items: { id: string; dateTime: string }[] }).items;

test('a flow books once, and only what is still free', async ({ request, world }) => {
  const api = await logInTo(request, world);
  const flow = await startFlow(api, 'ONEDOC_DOCTOR_CREATE', { practitionerId: 'anna-frei' });
  expect(flow.step().stepType).toBe('RADIO_SELECT');
  expect(await flow.next({ id: 'video', label: 'Gespräch per Video' })).toBe('CALENDAR_SELECT');

  // Somebody else is quicker, once at once and once at the last moment.
  expect(await flow.next({ answer: await flow.slotAt('11:30') })).toBe('CALENDAR_SELECT');
  const lost = await flow.slotAt('16:45');
  expect(await flow.next({ answer: lost })).toBe('SUMMARY');
  expect(await flow.next(SUMMARY)).toBe('CALENDAR_SELECT');
  expect(await flow.slotAt('16:45')).not.toBe(lost);

  const slot = (await flow.slotAt('08:00')) ?? '';
  expect(await flow.next({ answer: slot })).toBe('SUMMARY');
  expect(await flow.refuses({ ...SUMMARY, userNewData: { ...ADDRESS, city: '' } })).toBe(400);
  expect(await flow.next(SUMMARY)).toBe('SUCCESS');
  // The answer got lost, so the app asks again.
  expect(await flow.next(SUMMARY)).toBe('SUCCESS');
  const [booked, ...others] = await dossierOf(api);
  expect(others).toEqual([]);
  expect(booked).toMatchObject({ start: new Date(slot).toISOString(), serviceType: 'Gespräch per Video' });

  const move = await startFlow(api, 'ONEDOC_DOCTOR_UPDATE', { appointmentId: booked?.id });
  expect(await move.next({ answer: await move.slotAt('14:00') })).toBe('SUMMARY');
  expect(await move.next(SUMMARY)).toBe('SUCCESS');
  const { body } = await api('GET', `appointment/appointments/${booked?.id}`);
  expect(body).toMatchObject({ patientUrl: expect.stringContaining('/partners/') });
  expect((await dossierOf(api)).map(({ dateTime }) => dateTime)).not.toContain(booked?.dateTime);
  expect((await api('DELETE', `appointment/appointments/${booked?.id}`)).status).toBe(204);
  expect(await dossierOf(api)).toEqual([]);
});

test('a vaccination is booked at a pharmacy that offers it', async ({ request, world }) => {
  const api = await logInTo(request, world);
  const { body } = await api('POST', 'healthprovider/pharmacies/search?page=0&size=25', {
    name: 'see',
    onlineBookable: true,
    serviceFilters: ['VACCINATIONS'],
  });
  const [pharmacy] = (body as { content: { oneDocId: string; name: string }[] }).content;
  expect(pharmacy?.name).toBe('Apotheke Seefeld');
  const data = { providedServices: ['VACCINATION_FLU'], prescriptionId: 'p' };
  const flow = await startFlow(api, 'ONEDOC_PHARMACY_CREATE', data);
  expect(flow.step().stepType).toBe('LOCATION_SELECT');
  expect(await flow.next({ id: pharmacy?.oneDocId })).toBe('DATETIME_SELECT');

  const known = await startFlow(api, 'ONEDOC_PHARMACY_CREATE', { ...data, oneDocId: pharmacy?.oneDocId });
  const step = known.step();
  const slots = step.stepType === 'DATETIME_SELECT' ? Object.values(step.data.options).flat() : [];
  expect(await known.next({ answer: slots[0] })).toBe('SUMMARY');
  expect(await known.next({ ...SUMMARY, comment: 'failure' })).toBe('FAILURE');
});

test('partners keep their own appointments, each slot once', async ({ request, world }) => {
  const api = await logInTo(request, world);
  const doctor = 'healthprovider/goschedule/doctors/marco-bianchi/treatments';
  const [treatment] = (await api('GET', `${doctor}?language=it`)).body as { id: string; heading: string }[];
  expect(treatment?.heading).toBe('Primo colloquio');
  const { body } = await api('GET', `${doctor}/${treatment?.id}/slots?startDate=${MONTH}`);
  const [slot] = body as { slotDateTime: string }[];
  const book = () =>
    api('POST', 'healthprovider/goschedule/appointments', {
      doctorId: 'marco-bianchi',
      treatmentId: treatment?.id,
      startDateTime: slot?.slotDateTime,
      description: 'Husten',
      existingClient: 'false',
    });
  const booked = await book();
  expect(booked.status).toBe(201);
  expect((await book()).status).toBe(409);

  const fromWidget = [{ bookingId: 'w-1', startTime: MONTH, treatment: 'Kontrolle', doctorId: 'jonas-egli' }];
  const save = () => api('POST', 'healthprovider/medicosearch/appointments', fromWidget);
  expect(await save()).toMatchObject({ status: 200, body: [{ bookingStatus: 'PENDING' }] });
  await save();
  expect(await dossierOf(api)).toHaveLength(2);

  const { id } = booked.body as { id: string };
  expect((await api('DELETE', `healthprovider/goschedule/appointments/${id}`)).status).toBe(204);
  expect((await api('GET', `healthprovider/goschedule/appointments/${id}`)).status).toBe(404);
});
