import { expect } from '@playwright/test';
import type { AssistanceCase } from '../src/app/telemedicine/public/assistance-case.ts';
import { logInTo } from './api.ts';
import { test } from './world.ts';

const call = (day: number): AssistanceCase => {
  const start = Date.now() + day * 24 * 60 * 60 * 1000;
  return {
    estimatedTimeFrameStart: new Date(start).toISOString(),
    estimatedTimeFrameEnd: new Date(start + 60 * 60 * 1000).toISOString(),
    transmitDataKuravo: false,
    assessmentTokenId: null,
    language: 'DE',
    userCallType: 'Telefon',
    phoneNumber: '+41791234567',
    commentary: 'Husten',
    consentThirdParty: true,
  };
};

test('a call-back keeps what a change leaves out', async ({ request, world }) => {
  const api = await logInTo(request, world);
  expect(await api('POST', 'telemedicine/assistanceCases', { ...call(1), phoneNumber: '' })).toMatchObject({
    status: 400,
  });
  const third = { firstName: 'Mia', lastName: 'Frei', dateOfBirth: '2019-03-08' };
  const sent = { ...call(1), assistanceCaseThirdPerson: third, dossierDocuments: ['gone'] };
  expect((await api('POST', 'telemedicine/assistanceCases', sent)).body).toEqual({
    sendDocumentErrors: ['gone'],
  });
  const { items } = (await api('GET', 'content/dossier')).body as { items: { id: string }[] };
  const id = items[0]?.id ?? '';
  const moved = { ...call(2), id };
  expect((await api('PUT', 'telemedicine/assistanceCases', moved)).status).toBe(204);
  expect((await api('GET', `telemedicine/assistanceCases/${id}`)).body).toMatchObject({
    ...moved,
    dateTime: moved.estimatedTimeFrameStart,
    assistanceCaseThirdPerson: third,
  });
  expect((await api('DELETE', `telemedicine/assistanceCases/${id}`)).status).toBe(204);
  expect((await api('GET', `telemedicine/assistanceCases/${id}`)).status).toBe(404);
});

test('ten call-backs are enough', async ({ request, world }) => {
  const api = await logInTo(request, world, {}, [
    { type: 'TELEMEDICINE_APPOINTMENT', dateTime: '+31m' },
    { type: 'TELEMEDICINE_APPOINTMENT', dateTime: '-31m' },
  ]);
  const answers = [];
  for (let day = 1; day <= 10; day++)
    answers.push((await api('POST', 'telemedicine/assistanceCases', call(day))).status);
  expect(answers).toEqual([...Array<number>(9).fill(201), 409]);
});

test('an approval is extended once, and ends with the year', async ({ request, world }) => {
  const api = await logInTo(request, world);
  const year = new Date().getFullYear();
  const report = {
    startDateTime: `${year}-12-02T00:00:00.000Z`,
    emergency: false,
    extension: false,
    referral: true,
  };
  const approvals = 'healthprovider/appointment-approvals';
  expect((await api('POST', approvals, { ...report, zsr: null })).status).toBe(400);
  expect((await api('POST', approvals, { ...report, zsr: 'R011000' })).body).toMatchObject({
    endDate: `${year}-12-31`,
    specialityId: '1017',
  });
  const early = { ...report, startDateTime: `${year}-02-01T00:00:00.000Z`, zsr: 'R030000' };
  const { id, endDate } = (await api('POST', approvals, early)).body as { id: string; endDate: string };
  const extended = await api('PUT', `${approvals}/${id}`, {});
  expect(extended.body).toMatchObject({ extension: true });
  expect((extended.body as { endDate: string }).endDate > endDate).toBe(true);
  expect((await api('PUT', `${approvals}/${id}`, {})).status).toBe(409);
  const list = (await api('GET', `${approvals}/list`)).body as { appointmentApprovals: unknown[] };
  expect(list.appointmentApprovals).toHaveLength(2);
});

test('a time frame is set up once for an assessment', async ({ request, world }) => {
  const api = await logInTo(request, world, {}, [{ id: 'knee', type: 'ASSESSMENT', dateTime: '-1h' }]);
  const timeFrame = { assessmentId: 'knee', type: 'REFERRAL', doctorId: 'regula-staempfli' };
  expect((await api('POST', 'healthprovider/timeframes', { ...timeFrame, doctorId: 'x' })).status).toBe(400);
  expect((await api('POST', 'healthprovider/timeframes', timeFrame)).status).toBe(201);
  expect((await api('POST', 'healthprovider/timeframes', timeFrame)).status).toBe(409);
});
