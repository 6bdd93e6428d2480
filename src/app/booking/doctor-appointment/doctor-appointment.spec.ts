import { HttpTestingController } from '@angular/common/http/testing';
import { type Type, importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { notifyError } from '@vylo/core/store/core.actions';
import { addMinutes } from 'date-fns';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { doctor } from '../../../testing/health-providers';
import { openPages } from '../../../testing/pages';
import { BookingStoreModule } from '../booking-store.module';
import { MedicosearchAppointmentActions } from '../public/medicosearch-appointment.actions';
import type { MedicosearchBooking } from '../public/medicosearch-booking';
import type { BookingWidgetMessage } from './booking-widget';
import { DoctorAppointmentConfirmationPage } from './doctor-appointment-confirmation.page';
import { DoctorAppointmentDetailPage } from './doctor-appointment-detail.page';
import { DoctorAppointmentInfoPage } from './doctor-appointment-info.page';
import { DoctorAppointmentModule } from './doctor-appointment.module';
import { DoctorAppointmentPage } from './doctor-appointment.page';

const { actions, appointments, error } = TEXTS.common;

async function visit<Page extends { ionViewWillEnter(): void }>(
  path: string,
  pageType: Type<Page>,
  before: Action[] = [],
) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const cachedUserData = { userId: 'u', language: 'de', basicInsurance: { insurerId: '8' } } as const;
  const { store } = setUpApp(
    [
      provideRouter([{ path: 'doctor/appointment', loadChildren: () => DoctorAppointmentModule }]),
      importProvidersFrom(StoreRouterConnectingModule.forRoot(), BookingStoreModule),
    ],
    { cachedUserData },
  );
  for (const action of [loggedIn, ...before]) store.dispatch(action);
  const pages = await openPages();
  const component = await pages.harness.navigateByUrl(`/doctor/appointment/${path}`, pageType);
  component.ionViewWillEnter();
  await pages.settle();
  const request = (path: string) =>
    TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith(`healthprovider/${path}`));
  return { ...pages, component, store, page: pages.page(), request };
}

it('begins a booking by saying that the doctor takes no new patients', async () => {
  const { page, request, settle } = await visit('info/a', DoctorAppointmentInfoPage);
  const appointmentBooking = { medicosearch: { practicePermanentId: '1', newPatientAllowed: false } };
  request('doctors/a').flush(doctor('a', { extensions: { appointmentBooking } }));
  await settle();
  expect(page.textContent).toContain(TEXTS.doctor.detail.noNewPatients);
});

describe('the page around the widget', () => {
  async function open() {
    const visited = await visit('booking/a', DoctorAppointmentPage);
    const frame = visited.page.querySelector('iframe');
    const source = frame?.contentWindow;
    if (!frame || !source) throw new Error('There is no frame');
    const { origin } = new URL(environment.medicoSearch.iFrameUrl);
    const opened = vi.spyOn(source, 'postMessage').mockReturnValue();
    const hear = (data: BookingWidgetMessage, from: MessageEventInit = {}) =>
      window.dispatchEvent(new MessageEvent('message', { data, origin, source, ...from }));
    const seen: string[] = [];
    TestBed.inject(Actions)
      .pipe(ofType(notifyError))
      .subscribe(({ message }) => seen.push(message));
    return { ...visited, frame, opened, hear, seen, load: () => frame.dispatchEvent(new Event('load')) };
  }

  it('opens one widget for its own doctor, however often the frame has loaded before', async () => {
    const { load, opened, request, settle } = await open();
    load();
    load();
    await settle();
    expect(opened).not.toHaveBeenCalled();
    request('doctors/a').flush(doctor('a'));
    await settle();
    expect(opened).toHaveBeenCalledOnce();
  });

  it('goes on waiting for the partner when the empty page has loaded that each frame begins with', async () => {
    const { frame, load, opened, request, settle } = await open();
    request('doctors/a').flush(doctor('a'));
    const emptyPage = document.implementation.createHTMLDocument();
    vi.spyOn(frame, 'contentDocument', 'get').mockReturnValueOnce(emptyPage);
    load();
    await settle();
    expect(opened).not.toHaveBeenCalled();
    load();
    await settle();
    expect(opened).toHaveBeenCalledOnce();
  });

  it('hands on what its own frame has booked, and only that', async () => {
    const { component, hear, request, settle } = await open();
    request('doctors/a').flush(doctor('a'));
    await settle();
    const bookings = ['x', 'y'].map((id) => ({
      id,
      startDate: '31.03.2025 09:30',
      treatment: { name: 'Kontrolle' },
    }));
    const done: BookingWidgetMessage = { cmd: 'onBookingDone', params: { bookings } };
    hear(done, { origin: 'https://elsewhere.example' });
    hear(done, { source: window });
    TestBed.inject(HttpTestingController).expectNone(({ method }) => method === 'POST');

    hear(done);
    const saved = request('medicosearch/appointments');
    expect(saved.request.body).toMatchObject([
      { bookingId: 'x', doctorId: 'a' },
      { bookingId: 'y', doctorId: 'a' },
    ]);
    expect(component.vyloCanLeave()).toBe(true);
  });

  it.each([
    ['SLOT_GONE', appointments.slotGone],
    ['VALIDATION', appointments.bookingFailedCheckDetails],
    ['UNAUTHORIZED', appointments.bookingFailedContactSupport],
    [undefined, appointments.bookingFailedContactSupport],
  ] as const)('says what to do after %s', async (code, text) => {
    const { hear, seen } = await open();
    hear({ cmd: 'onBookingError', params: code ? { attributes: { code } } : {} });
    expect(seen).toEqual([text]);
  });

  it.each(['/generic-appointment/detail/b', '/doctor/appointment/booking/b'])(
    'names the doctor to who has left it, and looks at %s',
    async (url) => {
      const { hear, request, seen, settle } = await open();
      request('doctors/a').flush(doctor('a', { practitioner: { name: 'Dr. Frei' } }));
      await settle();
      vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
      hear({ cmd: 'onBookingError', params: { attributes: { code: 'SLOT_GONE' } } });
      expect(seen).toEqual([`Dr. Frei – ${appointments.slotGone}`]);
    },
  );

  it('offers another try when the doctor could not be loaded', async () => {
    const { button, page, request, settle } = await open();
    request('doctors/a').flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page.textContent).toContain(error.dataLoadingError);
    button(actions.retry)?.click();
    request('doctors/a').flush(doctor('a'));
    await settle();
    expect(page.textContent).not.toContain(error.dataLoadingError);
  });
});

describe('page of an appointment', () => {
  const HOUR = 60;
  const booked = (bookingStatus: MedicosearchBooking['bookingStatus'], minutes: number) => ({
    id: 'a',
    startTime: addMinutes(new Date(), minutes).toISOString(),
    treatment: 'Kontrolle',
    doctorAddress: { name: 'Dr. <b>Frei</b>', street: '', zipCode: '', city: '' },
    bookingStatus,
  });

  it.each([
    ['ACCEPTED', 48 * HOUR + 1, actions.cancelAppointment, true],
    ['ACCEPTED', 48 * HOUR - 1, actions.cancelAppointment, false],
    ['PENDING', 100 * HOUR, actions.cancelAppointment, false],
    ['REJECTED', 1, actions.delete, true],
    ['ACCEPTED', -1, undefined, false],
    ['REJECTED', -1, undefined, false],
  ] as const)('%s, %i minutes ahead: offers "%s", enabled: %s', async (status, minutes, text, isEnabled) => {
    const { page, request, settle } = await visit('detail/a', DoctorAppointmentDetailPage);
    request('medicosearch/appointments/a').flush(booked(status, minutes));
    await settle();
    const button = page.querySelector<HTMLButtonElement>('ion-footer button');
    expect(button?.textContent.trim()).toBe(text);
    expect(isDisabled(button) === false).toBe(isEnabled);
    if (status === 'REJECTED') expect(page.textContent).toContain('Dr. <b>Frei</b>');
  });

  it.each([
    ['PENDING', 'Angefragt:', true],
    ['ACCEPTED', 'Angefragt:', false],
  ] as const)(
    'that was just booked and is %s says "%s" before day and time: %s',
    async (status, text, says) => {
      const appointments = [
        { ...booked(status, 0), startTime: '2030-04-08T06:00:00Z' },
      ] as MedicosearchBooking[];
      const path = `confirmation/${status.toLowerCase()}`;
      const { page } = await visit(path, DoctorAppointmentConfirmationPage, [
        MedicosearchAppointmentActions.appointmentsSaved({
          appointments,
          bookingStatus: status,
        }),
      ]);
      expect(page.textContent).toContain('Mo., 08.04.2030');
      expect(page.textContent).toContain('Dr. <b>Frei</b>');
      expect(page.textContent.includes(text)).toBe(says);
    },
  );

  it('is not touched by what the dossier cancels meanwhile', async () => {
    const { page, request, settle, store } = await visit('detail/a', DoctorAppointmentDetailPage);
    request('medicosearch/appointments/a').flush(booked('ACCEPTED', 100 * HOUR));
    const deleted = { appointmentId: 'b', mode: 'CANCEL' } as const;
    store.dispatch(MedicosearchAppointmentActions.deleteAppointmentSucceeded(deleted));
    await settle();
    expect(page.textContent).toContain('Kontrolle');

    store.dispatch(
      MedicosearchAppointmentActions.deleteAppointmentSucceeded({ ...deleted, appointmentId: 'a' }),
    );
    await settle();
    expect(page.textContent).toContain(TEXTS.genericAppointment.detail.gone);
  });
});
