/*
 * Plays the partner whose widget books appointments with doctors. One router serves the page for
 * the frame, the other the script and the two requests it makes: /slots returns a ready form as
 * HTML, /bookings takes the ticked slots. Both first let findVisit turn the widget's parameters
 * into an account and a doctor, and without these they answer 401. Free slots come from the
 * backend's own store, so a booking made here is taken there as well.
 */
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import type {
  BookingWidgetError,
  BookingWidgetErrorCode,
  BookingWidgetResult,
  MedicosearchWidgetParams,
} from '../../src/app/booking/doctor-appointment/booking-widget.ts';
import { environment } from '../../src/app/core/settings/environment.ts';
import type { Language } from '../../src/app/core/texts/language.ts';
import { type Account, findAccountById } from '../accounts.ts';
import bookingTexts from '../backend/booking-texts.json' with { type: 'json' };
import { PROVIDERS } from '../backend/providers.ts';
import { freeSlots, isStillFree, takeSlot } from '../backend/slots.ts';
import { send } from '../outbox.ts';
import { say } from '../texts.ts';
import texts from './texts.json' with { type: 'json' };

/** Enough for some that can be cancelled again. */
const SHOWN_SLOTS = 18;

/**
 * Paths count from two folders above this one. The file is read on each request, so an edit shows
 * without a restart.
 */
const read = (path: string) => readFileSync(new URL(`../../${path}`, import.meta.url), 'utf8');

/** The app's own page for the frame, on another origin than the app, as in production. */
export const bookingWidgetPage = () =>
  new Hono().get('/', (context) => {
    const { origin } = new URL(context.req.url);
    const page = read('src/assets/widgets/medico-search-widget/index.html');
    // The page carries a marker where the script's host belongs. A text pattern replaces only its
    // first occurrence.
    return context.html(page.replace('#booking-widget-host#', origin));
  });

/** The partner who books for doctors: its script, and what that asks for. */
export const bookingWidget = () =>
  new Hono()
    .get('/js', (context) =>
      context.body(read('local/partners/booking-widget.client.js'), 200, {
        'content-type': 'text/javascript',
      }),
    )
    .post('/slots', async (context) => {
      const params = await context.req.json<MedicosearchWidgetParams>();
      // Nothing is remembered between requests: the script sends the same parameters along each
      // time, and they are checked anew.
      const visit = findVisit(params);
      return visit ? context.html(form(params.lang, visit)) : fail(context, 401, 'UNAUTHORIZED');
    })
    .post('/bookings', async (context) => {
      const { slots, ...params } = await context.req.json<MedicosearchWidgetParams & { slots: string[] }>();
      const visit = findVisit(params);
      if (!visit) return fail(context, 401, 'UNAUTHORIZED');
      const { firstName, lastName, birthdate, email } = params.bookingInfo.contact;
      // The empty list has to be caught here, because the check of every slot below would pass for
      // it and confirm a booking of nothing.
      if (!firstName || !lastName || !birthdate || !email || slots.length === 0)
        return fail(context, 400, 'VALIDATION');
      const { account, doctorId } = visit;
      // All slots are checked before the first is taken, so a booking succeeds whole or not at
      // all: if one of three is gone, the other two stay free and the answer is 409.
      if (!slots.every((slot) => isStillFree(account, doctorId, slot, 'booked')))
        return fail(context, 409, 'SLOT_GONE');
      slots.forEach((slot) => takeSlot(account, doctorId, slot));
      // The mail goes to the address in the booking's contact, which need not be the account's.
      send({ to: email, text: `${say(texts.widgetBooked, params.lang)} ${slots.map(toClock).join(', ')}` });
      const treatment = { name: say(bookingTexts.treatments['check-up'], params.lang) };
      return context.json<BookingWidgetResult>({
        bookings: slots.map((slot) => ({ id: randomUUID(), startDate: toClock(slot), treatment })),
      });
    });

/**
 * What both requests need to go on: whose slots to look at, with which doctor, and the name above
 * the form.
 */
interface Visit {
  account: Account;
  doctorId: string;
  name: string;
}

/** Who wants to see whom. Only those may ask who know the app's keys and those of the practice. */
function findVisit({ app, token, filters, bookingInfo }: MedicosearchWidgetParams): Visit | undefined {
  const { applicationId, tokenPrefix } = environment.medicoSearch;
  const doctor = PROVIDERS.find(({ extensions }) => {
    const { practicePermanentId, doctorPermanentId } = extensions?.appointmentBooking?.medicosearch ?? {};
    // A provider without a practice id drops out first, so absent ids cannot match each other.
    // With prefix "p-" and practice "12" the token must be "p-12", and the doctor's own id must
    // equal the one in the filter.
    return (
      practicePermanentId &&
      token === tokenPrefix + practicePermanentId &&
      doctorPermanentId === filters.relation.obtainablePermanentIds
    );
  });
  // The external tag carries the account's id, which is how the booking finds its person.
  const account = findAccountById(bookingInfo.externalTag);
  if (app !== applicationId || !doctor || !account) return undefined;
  // A provider without a practitioner is shown under the name of its organization.
  return { account, doctorId: doctor.id, name: doctor.practitioner?.name ?? doctor.organization.name };
}

function fail(context: Context, status: 400 | 401 | 409, code: BookingWidgetErrorCode) {
  // The script hands this body to onBookingError, so the code inside attributes is what tells the
  // page the reason.
  return context.json<BookingWidgetError>({ attributes: { code } }, status);
}

/** "31.03.2025 09:30", as the clock in Switzerland shows it. */
const toClock = (slot: string) =>
  slot.replace(
    /^(\d+)-(\d+)-(\d+)T(\d+:\d+).*/,
    (_, year, month, day, time) => `${day}.${month}.${year} ${time}`,
  );

/**
 * The script depends on this markup: it collects the checkboxes by the name "slot", disables the
 * button while booking, then hides the form and shows the status line. Each checkbox holds the
 * slot as the backend knows it; only the label is rewritten for reading.
 */
const form = (language: Language, { account, doctorId, name }: Visit) =>
  html`<link rel="stylesheet" href="/looks/page.css" />
    <main>
      <h1>${name}</h1>
      <form>
        <fieldset>
          <legend>${say(texts.widgetSlots, language)}</legend>
          ${freeSlots(account, doctorId)
            .slice(0, SHOWN_SLOTS)
            .map(
              (slot) =>
                html`<label class="choice"
                  ><input type="checkbox" name="slot" value="${slot}" /> ${toClock(slot)}</label
                >`,
            )}
        </fieldset>
        <button class="primary">${say(bookingTexts.book, language)}</button>
      </form>
      <p role="status" hidden>${say(texts.widgetBooked, language)}</p>
    </main>`;
