/*
 * Keeps three kinds of appointments for each account and answers the requests to read, book and
 * cancel them. Each kind is made with `recordKind` from a function that fills in the fields of a
 * sample appointment; the routes then go through its `of`, `find`, `add` and `remove`, with the
 * account taken from the context. Medicosearch bookings arrive finished from outside, GoSchedule
 * ones are checked here against doctor, treatment and free slot, and generic ones are read and
 * cancelled. Cancelling follows the same steps for all three: find, compare with the deadline,
 * remove.
 */
import { type Context, Hono } from 'hono';
import { differenceInHours } from 'date-fns';
import type { GoscheduleBookingRequest } from '../../src/app/booking/public/goschedule-appointment.ts';
import type { NewMedicosearchBooking } from '../../src/app/booking/public/medicosearch-booking.ts';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import type { HealthProvider } from '../../src/app/doctors/public/health-provider.ts';
import type { Account } from '../accounts.ts';
import { say } from '../texts.ts';
import texts from './booking-texts.json' with { type: 'json' };
import { PROVIDERS } from './providers.ts';
import { recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { isStillFree, slotsOfMonth, toInstant } from './slots.ts';

/** Doctors who look at each request first. */
const SLOW_TO_CONFIRM = ['jonas-egli'];

/** Booked through the Medicosearch widget. */
export const doctorAppointments = recordKind(
  'MEDICO_SEARCH_DOCTOR_APPOINTMENT',
  ({ id, dateTime }, account) => ({
    bookingId: `booking-${id}`,
    startTime: dateTime,
    treatment: say(texts.treatments['check-up'], account.profile.language),
    doctorId: 'regula-staempfli',
    doctorPhone: '+41445550112',
    doctorAddress: {
      name: 'Dr. med. Regula Stämpfli',
      street: 'Bahnhofstrasse 20',
      zipCode: '8001',
      city: 'Zürich',
    },
    bookingStatus: 'ACCEPTED',
  }),
);

/**
 * Booked in the app itself. The values here are what a record has when nothing else is given; the
 * POST route of `goschedule` passes its own for all but `startDateTime`, which follows from
 * `dateTime`.
 */
export const goScheduleAppointments = recordKind(
  'GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT',
  ({ dateTime }, account) => ({
    ...patientOf(account),
    startDateTime: dateTime,
    treatmentId: 'first-talk',
    treatmentName: say(texts.treatments['first-talk'], account.profile.language),
    doctorId: 'marco-bianchi',
    doctorAddress: {
      name: 'Dr. med. Marco Bianchi',
      street: 'Via Nassa 12',
      zipCode: '6900',
      city: 'Lugano',
    },
    description: '',
  }),
);

/** Booked step by step, as the backend leads. */
export const genericAppointments = recordKind(
  'GENERIC_APPOINTMENT',
  ({ dateTime, video, remote }, account) => ({
    appointmentType: 'ONEDOC_DOCTOR',
    start: dateTime,
    name: 'Praxis am See',
    address: { street: 'Seestrasse 5', zipCode: '8002', city: 'Zürich' },
    serviceType: say(texts.treatments['check-up'], account.profile.language),
    doctorId: 'anna-frei',
    providerName: 'OneDoc',
    patient: patientOf(account),
    // Nobody comes to a call.
    attendanceHint: video || remote ? undefined : say(texts.arriveEarly, account.profile.language),
    cancellationDeadlineInHours: 24,
    hasUpdateFlow: true,
  }),
);

/**
 * The person as the partners want it, with each optional profile field turned into a string. Both
 * the sample appointments and new GoSchedule bookings take their patient from here.
 */
export const patientOf = ({ email, profile }: Account) => ({
  firstName: profile.firstName ?? '',
  lastName: profile.lastName ?? '',
  birthdate: profile.birthdate ?? '',
  email,
  mobile: profile.phoneNumber ?? '',
});

/**
 * Flattens a provider into the address shape of an appointment. A doctor goes by their own name, a
 * practice by that of the organization, while street and city come from the organization in both
 * cases.
 */
export const addressOf = ({ practitioner, organization: { name, address } }: HealthProvider) => ({
  name: practitioner?.name ?? name,
  street: address?.street ?? '',
  zipCode: address?.postalCode ?? '',
  city: address?.city ?? '',
});

/** What is past, or refused, only leaves the list. Else the practice wants to know in time. */
const isTooLate = (start: string, hours: number) =>
  new Date(start) > new Date() && differenceInHours(start, new Date()) < hours;

/**
 * 409, because the appointment exists and merely its time stands in the way.
 */
const tooLate = (context: Context) => refuse(context, 409, 'TOO_LATE_TO_CANCEL');
/**
 * Shared by reading and cancelling, so an id that the account does not have gets the same 404 in
 * both.
 */
const unknown = (context: Context) => refuse(context, 404, 'UNKNOWN_APPOINTMENT');

/** Appointments that were booked elsewhere: in the partner's widget. */
export function medicosearch(): Hono<Signed> {
  // The widget sends a list of bookings and gets a list of the same length and order back, made up
  // of kept and newly added appointments.
  const app = new Hono<Signed>();
  app.post('/appointments', async (context) => {
    const account = context.get('account');
    const bookings = await context.req.json<NewMedicosearchBooking[]>();
    return context.json(
      bookings.map((booking) => {
        // Sending a `bookingId` again returns the appointment already kept, unchanged, even if the
        // new message has another time. That makes it harmless to repeat the request.
        const known = doctorAppointments.of(account).find(({ bookingId }) => bookingId === booking.bookingId);
        // The status is decided here by the doctor: a booking with `jonas-egli` starts as PENDING,
        // one with anybody else as ACCEPTED.
        const bookingStatus = SLOW_TO_CONFIRM.includes(booking.doctorId) ? 'PENDING' : 'ACCEPTED';
        // `bookingStatus` stands after the spread so that it wins over one in the request.
        // `dateTime` is the name under which the record keeps its time, hence the copy of
        // `startTime`.
        return (
          known ?? doctorAppointments.add(account, { ...booking, dateTime: booking.startTime, bookingStatus })
        );
      }),
    );
  });
  app.get('/appointments/:id', (context) => {
    // The search is within the signed-in account, so the id alone is not enough to read an
    // appointment.
    const appointment = doctorAppointments.find(context.get('account'), context.req.param('id'));
    return appointment ? context.json(appointment) : unknown(context);
  });
  app.delete('/appointments/:id', (context) => {
    const account = context.get('account');
    const appointment = doctorAppointments.find(account, context.req.param('id'));
    // Has to come before the deadline, which is read from the appointment.
    if (!appointment) return unknown(context);
    const { bookingStatus, startTime } = appointment;
    // `differenceInHours` drops the started hour: 47 hours and 59 minutes ahead count as 47 and
    // are refused, exactly 48 pass. A rejected appointment can go at any time, and so can a past
    // one, for which `isTooLate` is false.
    if (bookingStatus !== 'REJECTED' && isTooLate(startTime, 48)) return tooLate(context);
    doctorAppointments.remove(account, appointment.id);
    return context.body(null, 204);
  });
  return app;
}

/**
 * The order matters: the treatments route works out the minutes from the position, 30 - 15 * 0 =
 * 30 for `first-talk` and 15 for `check-up`. A third entry would come out at 0. `as const` keeps
 * the ids as literal types, so they can index the texts.
 */
const GOSCHEDULE_TREATMENTS = ['first-talk', 'check-up'] as const;

/**
 * The app leads through these routes in turn: treatments of a doctor, slots from a start date,
 * then the booking. Each one looks the doctor up again, since nothing is remembered between the
 * steps.
 */
export function goschedule(): Hono<Signed> {
  const app = new Hono<Signed>();
  // Finds a provider only if it takes GoSchedule bookings. Any other provider is treated like an
  // unknown id, although it is in `PROVIDERS`.
  const findDoctor = (id: string) =>
    PROVIDERS.find((each) => each.id === id && each.extensions?.appointmentBooking?.goScheduleDoctor);

  app.get('/doctors/:id/treatments', (context) => {
    // Checked first, so that no treatments are listed for somebody who cannot be booked this way.
    if (!findDoctor(context.req.param('id'))) return refuse(context, 404, 'UNKNOWN_DOCTOR');
    const language = normalizeLanguage(context.req.query('language'));
    return context.json(
      GOSCHEDULE_TREATMENTS.map((id, index) => ({
        id,
        heading: say(texts.treatments[id], language),
        subHeading: say(texts.minutes, language, { minutes: String(30 - 15 * index) }),
      })),
    );
  });
  app.get('/doctors/:id/treatments/:treatment/slots', (context) => {
    const doctor = findDoctor(context.req.param('id'));
    const { startDate = '' } = context.req.query();
    if (!doctor) return refuse(context, 404, 'UNKNOWN_DOCTOR');
    // Stops a date that cannot be parsed before `slotsOfMonth` has to count with it. The doctor is
    // checked earlier, so a request wrong in both gets the 404.
    if (Number.isNaN(Date.parse(startDate))) return refuse(context, 400, 'INVALID_DATE');
    // Takes the account as well as the doctor, so the answer can differ from person to person.
    const slots = slotsOfMonth(context.get('account'), doctor.id, startDate);
    return context.json(slots.map((slotDateTime) => ({ slotDateTime })));
  });

  app.post('/appointments', async (context) => {
    const account = context.get('account');
    const request = await context.req.json<GoscheduleBookingRequest>();
    const doctor = findDoctor(request.doctorId);
    // `find` rather than `includes`, because it gives back the literal type that
    // `texts.treatments` needs as a key further down.
    const treatmentId = GOSCHEDULE_TREATMENTS.find((id) => id === request.treatmentId);
    // `existingClient` has to be the word `true` or `false` as a string; a JSON boolean is
    // refused. All these faults share one code, so the caller does not learn which field it was.
    if (
      !doctor ||
      !treatmentId ||
      !request.description ||
      !['true', 'false'].includes(request.existingClient)
    )
      return refuse(context, 400, 'INVALID_BOOKING');
    // Asked again at booking time, because the list of slots the person chose from may be old by
    // now. It needs a valid doctor and therefore follows the check above.
    if (!isStillFree(account, doctor.id, request.startDateTime, 'booked'))
      return refuse(context, 409, 'SLOT_GONE');
    // The free check works with the time as it was requested; what is stored is the converted one.
    const dateTime = toInstant(request.startDateTime);
    const patient = patientOf(account);
    // The request may name another patient than the account holder: names and birth date from it
    // win, and `??` falls back to the profile just for null or undefined. Email and mobile stay
    // those of the account.
    const { id } = goScheduleAppointments.add(account, {
      ...patient,
      dateTime,
      firstName: request.firstName ?? patient.firstName,
      lastName: request.lastName ?? patient.lastName,
      birthdate: request.birthdate ?? patient.birthdate,
      description: request.description,
      treatmentId,
      treatmentName: say(texts.treatments[treatmentId], normalizeLanguage(request.language)),
      doctorId: doctor.id,
      doctorAddress: addressOf(doctor),
    });
    // The id is enough for the app to fetch the appointment with the GET route below.
    return context.json({ id }, 201);
  });
  app.get('/appointments/:id', (context) => {
    const appointment = goScheduleAppointments.find(context.get('account'), context.req.param('id'));
    return appointment ? context.json(appointment) : unknown(context);
  });
  app.delete('/appointments/:id', (context) => {
    const account = context.get('account');
    const appointment = goScheduleAppointments.find(account, context.req.param('id'));
    if (!appointment) return unknown(context);
    // Half the notice that Medicosearch asks for: 23 hours and 59 minutes ahead count as 23 and
    // are too late, 24 hours pass.
    if (isTooLate(appointment.startDateTime, 24)) return tooLate(context);
    goScheduleAppointments.remove(account, appointment.id);
    return context.body(null, 204);
  });
  return app;
}

/**
 * The router has two routes, reading and cancelling; it does not create appointments.
 */
export function genericBookings(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/:id', (context) => {
    const appointment = genericAppointments.find(context.get('account'), context.req.param('id'));
    if (!appointment) return unknown(context);
    // The leading slash replaces the whole path of the request, so scheme, host and port stay
    // those by which the app reached the backend. For other appointments the value is undefined,
    // which JSON leaves out.
    const patientUrl = appointment.video
      ? new URL('/partners/video-consultation', context.req.url).href
      : undefined;
    // The link is added to a copy for the answer and is not stored with the appointment.
    return context.json({ ...appointment, patientUrl });
  });
  app.delete('/:id', (context) => {
    const account = context.get('account');
    const appointment = genericAppointments.find(account, context.req.param('id'));
    if (!appointment) return unknown(context);
    // The deadline comes from the appointment itself, 24 hours unless the record says otherwise.
    // Without one it is 0, and since a future start is never less than 0 hours away, cancelling is
    // then possible up to the start.
    if (isTooLate(appointment.start, appointment.cancellationDeadlineInHours ?? 0)) return tooLate(context);
    genericAppointments.remove(account, appointment.id);
    return context.body(null, 204);
  });
  return app;
}
