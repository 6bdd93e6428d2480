import { TZDate } from '@date-fns/tz';
import { addDays, addMinutes, format } from 'date-fns';
import { Hono } from 'hono';
import type {
  AssistanceCase,
  ConsultationQuestion,
} from '../../src/app/telemedicine/public/assistance-case.ts';
import { textPdf } from '../pdf.ts';
import { recordKind, recordsOf } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

const MOST_OPEN_CALLS = 10;
const DAYS_AHEAD = 8;
const WINDOWS = ['08:00-10:00', '10:00-12:00', '13:00-15:00', '15:00-17:00', '17:00-19:00'];
/** Counted from today: one day is full, and on one the centre begins later. */
const OTHER_WINDOWS: Record<number, string[]> = { 2: [], 3: ['08:30-09:30', '10:30-11:30', '14:00-16:00'] };

/** Calls from the telemedicine centre. */
export const callBacks = recordKind('TELEMEDICINE_APPOINTMENT', ({ dateTime }, { profile }) => ({
  estimatedTimeFrameStart: dateTime,
  estimatedTimeFrameEnd: addMinutes(dateTime, 30).toISOString(),
  transmitDataKuravo: false,
  assessmentTokenId: null,
  language: profile.language.toUpperCase(),
  userCallType: 'Telefon',
  phoneNumber: profile.phoneNumber ?? '',
  commentary: '',
  consentThirdParty: true,
}));

/** The days with their windows, in Swiss time; today only what is still to come. */
function timeSlots() {
  const now = TZDate.tz('Europe/Zurich');
  return Array.from({ length: DAYS_AHEAD }, (_, index) => ({
    date: format(addDays(now, index), 'dd/MM/yyyy'),
    availableHours: (OTHER_WINDOWS[index] ?? WINDOWS).filter(
      (window) => index > 0 || window > format(now, 'HH:mm'),
    ),
  }));
}

const isComplete = ({ phoneNumber, consentThirdParty, ...call }: AssistanceCase) =>
  phoneNumber && consentThirdParty && call.estimatedTimeFrameStart < call.estimatedTimeFrameEnd;

export function telemedicine(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/timeslots', (context) => context.json(timeSlots()));

  app.post('/assistanceCases', async (context) => {
    const account = context.get('account');
    const call = await context.req.json<AssistanceCase>();
    if (!isComplete(call)) return refuse(context, 400, 'INVALID_CASE');
    const now = new Date().toISOString();
    if (callBacks.of(account).filter(({ dateTime }) => dateTime > now).length >= MOST_OPEN_CALLS)
      return refuse(context, 409, 'TOO_MANY_CASES');
    callBacks.add(account, { ...call, dateTime: call.estimatedTimeFrameStart });
    const known = recordsOf(account).map(({ id }) => id);
    const sendDocumentErrors = call.dossierDocuments?.filter((id) => !known.includes(id));
    return sendDocumentErrors ? context.json({ sendDocumentErrors }, 201) : context.body(null, 201);
  });
  /** What is left out stays as it was. */
  app.put('/assistanceCases', async (context) => {
    const changes = await context.req.json<AssistanceCase>();
    const call = callBacks.find(context.get('account'), changes.id ?? '');
    if (!call) return refuse(context, 404, 'UNKNOWN_CASE');
    if (!isComplete(changes)) return refuse(context, 400, 'INVALID_CASE');
    Object.assign(call, changes, { dateTime: changes.estimatedTimeFrameStart });
    return context.body(null, 204);
  });
  app.get('/assistanceCases/:id', (context) => {
    const call = callBacks.find(context.get('account'), context.req.param('id'));
    return call ? context.json(call) : refuse(context, 404, 'UNKNOWN_CASE');
  });
  app.delete('/assistanceCases/:id', (context) =>
    callBacks.remove(context.get('account'), context.req.param('id'))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_CASE'),
  );

  app.post('/vaccinationConsultationPreviewPdf', async (context) => {
    const { questions } = await context.req.json<{ questions: ConsultationQuestion[] }>();
    const lines = questions.map(({ id, answers }) => `${id}: ${answers.join(', ')}`);
    return context.body(textPdf('Kuravo', lines), 200, { 'Content-Type': 'application/pdf' });
  });
  return app;
}
