/*
 * Lists, moves, comments on and cancels the pharmacy appointments of an account, and offers the
 * free slots of a pharmacy. Appointments come from the records of the account, free times from the
 * slots module, which is asked both when slots are shown and when an appointment is moved. A
 * change first finds the appointment, then checks the deadline and the new slot, and writes last,
 * so a refusal leaves the record as it was.
 */
import { type Context, Hono } from 'hono';
import { addHours, addMinutes, eachDayOfInterval, formatISO, isValid, parseISO } from 'date-fns';
import type { PharmacyAvailabilities } from '../../src/app/pharmacy/public/pharmacy-appointment.ts';
import { PHARMACIES } from './pharmacy-samples.ts';
import { recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { freeSlots, isStillFree, toInstant } from './slots.ts';

/**
 * Length of an appointment. The sample and a moved appointment both derive their end from it.
 */
const MINUTES = 15;
const HOURS_AHEAD = 24;

/**
 * Start and dateTime are the same moment here, and the change below has to keep them so. A start
 * at 09:00 UTC ends at 09:15 UTC.
 */
export const pharmacyAppointments = recordKind('PHARMACY_APPOINTMENT', ({ dateTime }) => ({
  status: 'OPEN',
  comment: null,
  startDateTime: dateTime,
  endDateTime: addMinutes(dateTime, MINUTES).toISOString(),
  service: 'VACCINATION_FLU',
  locationId: 'apotheke-zum-baeren',
  address: { name: 'Apotheke zum Bären', street: 'Marktgasse 3', zipCode: '3011', city: 'Bern' },
}));

/** Booked for health services. */
export function galenicare(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/appointments', (context) => context.json(pharmacyAppointments.of(context.get('account'))));
  app.put('/appointments/:id', async (context) => {
    const account = context.get('account');
    const appointment = pharmacyAppointments.find(account, context.req.param('id'));
    if (!appointment) return unknown(context);
    const change = await context.req.json<{ startDateTime: string | null; comment: string | null }>();
    // What counts is the present start, not the wanted one: an appointment 10 hours from now can
    // no longer be moved, not even to next week, nor can its comment be changed.
    if (isTooLate(appointment.startDateTime)) return refuse(context, 409, 'TOO_LATE_TO_CHANGE');
    // Without a new start only the comment changes, and no slot is checked.
    if (change.startDateTime) {
      if (!isStillFree(account, appointment.locationId, change.startDateTime, 'booked'))
        return refuse(context, 409, 'SLOT_GONE');
      const dateTime = toInstant(change.startDateTime);
      const endDateTime = addMinutes(dateTime, MINUTES).toISOString();
      // The three times move together, or list and details would contradict each other. Nothing is
      // saved afterwards, so this relies on find handing out the stored record itself.
      Object.assign(appointment, { dateTime, startDateTime: dateTime, endDateTime });
    }
    // Replaced on each change. Who only moves the appointment has to send the old comment along,
    // as null clears it.
    appointment.comment = change.comment;
    return context.json(appointment);
  });
  app.delete('/appointments/:id', (context) => {
    const account = context.get('account');
    const appointment = pharmacyAppointments.find(account, context.req.param('id'));
    if (!appointment) return unknown(context);
    if (isTooLate(appointment.startDateTime)) return refuse(context, 409, 'TOO_LATE_TO_CANCEL');
    pharmacyAppointments.remove(account, appointment.id);
    return context.body(null, 204);
  });

  app.get('/locations/:id/timeslots', (context) => {
    const pharmacy = PHARMACIES.find(({ id }) => id === context.req.param('id'));
    const { startDate = '', endDate = '', service } = context.req.query();
    if (!pharmacy) return refuse(context, 404, 'UNKNOWN_LOCATION');
    // The service has to be named, but it does not narrow the slots, which are asked for by
    // pharmacy alone.
    if (!isValid(parseISO(startDate)) || !isValid(parseISO(endDate)) || !service)
      return refuse(context, 400, 'INVALID_QUERY');
    const slots = freeSlots(context.get('account'), pharmacy.id);
    // Both ends are included: from 3 to 5 March makes three days.
    const days = eachDayOfInterval({ start: parseISO(startDate), end: parseISO(endDate) }).map((day) =>
      formatISO(day, { representation: 'date' }),
    );
    // Each day of the range gets a key, with an empty list when nothing is free.
    const data: PharmacyAvailabilities = Object.fromEntries(
      days.map((day) => {
        // Slots are texts that begin with their date, so the prefix is enough to find the day.
        // Slots at 08:00 and 08:15 are answered as 08:00, 08:00, 08:15.
        const ofDay = slots.filter((slot) => slot.startsWith(day));
        // Two pharmacists are free at the first time of each day.
        return [day, [...ofDay.slice(0, 1), ...ofDay].map((startDateTime) => ({ startDateTime }))];
      }),
    );
    return context.json({ data });
  });
  return app;
}

const unknown = (context: Context) => refuse(context, 404, 'UNKNOWN_APPOINTMENT');

/** What is past only leaves the list. Else the pharmacy wants to know in time. */
const isTooLate = (start: string): boolean =>
  new Date(start) > new Date() && new Date(start) <= addHours(new Date(), HOURS_AHEAD);
