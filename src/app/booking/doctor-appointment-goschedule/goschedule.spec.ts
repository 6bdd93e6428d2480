import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Actions, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { go } from '@vylo/core/store/core.actions';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { doctor } from '../../../testing/health-providers';
import { openPages } from '../../../testing/pages';
import { BookingStoreModule } from '../booking-store.module';
import type { GoscheduleBookingRequest } from '../public/goschedule-appointment';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';
import { DoctorAppointmentGoscheduleModule } from './doctor-appointment-goschedule.module';

const { actions, appointments, error, user } = TEXTS.common;
const { book } = TEXTS.doctor.appointment.goschedule;
const SLOT = '2030-04-07T08:00:00+02:00';

async function open(address: string, ...before: Action[]) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(BookingStoreModule),
    provideRouter([{ path: 'doctor', loadChildren: () => DoctorAppointmentGoscheduleModule }]),
  ]);
  store.dispatch(loggedIn);
  for (const action of before) store.dispatch(action);
  const opened: unknown[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(go))
    .subscribe(({ query, extras }) => opened.push({ ...query, ...extras }));
  const { button, harness, page: shown, settle } = await openPages();
  const component = (await harness.navigateByUrl(`/doctor/${address}`)) as Partial<ViewWillEnter>;
  component.ionViewWillEnter?.();
  await settle();
  const page = shown();
  const backend = TestBed.inject(HttpTestingController);
  return {
    page,
    button,
    settle,
    opened,
    request: (end: string) => backend.expectOne(({ url }) => url.endsWith(end)),
    choose: async (label: string) => {
      fieldByLabel(page, label).click();
      await settle();
    },
  };
}

describe('form of a booking', () => {
  async function openForm() {
    const form = await open(`book/a/t/${encodeURIComponent(SLOT)}`);
    const { page, request, settle, choose } = form;
    request('/doctors/a').flush(doctor('a'));
    request('/doctors/a/treatments').flush([{ id: 't', heading: 'Kontrolle', subHeading: '' }]);
    await settle();
    const consents = async () => {
      for (const box of page.querySelectorAll<HTMLInputElement>('[type=checkbox]')) box.click();
      await settle();
    };
    const fillIn = async (reason = 'Husten') => {
      typeInto(page.querySelector('textarea'), reason);
      await choose(actions.no);
    };
    return {
      ...form,
      consents,
      fillIn,
      isReady: () => isDisabled(form.button(actions.bookAppointment)) === false,
    };
  }

  it('waits for the reason, the answer and both consents, and books once', async () => {
    const { button, consents, fillIn, isReady, opened, page, request, settle } = await openForm();
    await consents();
    expect(isReady()).toBe(false);
    await fillIn('x'.repeat(501));
    expect(isReady()).toBe(false);
    await fillIn('/'.repeat(500));
    for (const consent of page.querySelectorAll<HTMLInputElement>('[type=checkbox]')) {
      consent.click();
      await settle();
      expect(isReady()).toBe(false);
      consent.click();
      await settle();
      expect(isReady()).toBe(true);
    }
    button(actions.bookAppointment)?.click();
    button(actions.bookAppointment)?.click();
    const booking = request('/appointments');
    expect(booking.request.body).toEqual({
      id: null,
      language: 'de',
      doctorId: 'a',
      startDateTime: SLOT,
      treatmentId: 't',
      firstName: null,
      lastName: null,
      birthdate: null,
      description: '/'.repeat(500),
      existingClient: 'false',
    });
    booking.flush({ id: 'new' });
    await settle();
    expect(isReady()).toBe(false);
    expect(opened).toEqual([{ status: 'success', id: 'new', start: SLOT, replaceUrl: true }]);
  });

  it('asks who comes in place of the user, and forgets it for the user', async () => {
    const { button, choose, consents, fillIn, isReady, page, request, settle } = await openForm();
    await consents();
    await fillIn();
    await choose(appointments.booking.forOtherPerson);
    expect(isReady()).toBe(false);
    typeInto(fieldByLabel(page, user.firstName), 'Mia');
    typeInto(fieldByLabel(page, user.lastName), 'Meier');
    typeInto(fieldByLabel(page, user.birthdate), '14.03.2015');
    await settle();
    expect(isReady()).toBe(true);
    button(actions.bookAppointment)?.click();
    const first = request('/appointments');
    expect(first.request.body).toMatchObject({ firstName: 'Mia', birthdate: '2015-03-14' });
    first.flush('', { status: 409, statusText: 'Gone' });
    await choose(appointments.booking.forMe);
    button(actions.bookAppointment)?.click();
    expect(request('/appointments').request.body).toMatchObject({ firstName: null, birthdate: null });
  });

  it.each([
    [409, 'slotGone'],
    [400, 'refused'],
    [500, 'noAnswer'],
    [0, 'noAnswer'],
  ])('that ends with %i counts as %s', async (status, reason) => {
    const { button, consents, fillIn, opened, request } = await openForm();
    await consents();
    await fillIn();
    button(actions.bookAppointment)?.click();
    request('/appointments').error(new ProgressEvent('error'), { status, statusText: 'Failed' });
    // The appointment may be booked all the same: no way leads back to the form.
    const extras = reason === 'noAnswer' && { replaceUrl: true };
    expect(opened).toEqual([{ status: 'failure', reason, ...extras }]);
  });

  it('needs the doctor and the treatment', async () => {
    const { button, page, request, settle } = await open(`book/a/t/${encodeURIComponent(SLOT)}`);
    request('/doctors/a').flush(doctor('a'));
    request('/doctors/a/treatments').flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page.textContent).toContain(error.dataLoadingError);
    button(actions.retry)?.click();
    request('/doctors/a/treatments').flush([{ id: 't', heading: 'Kontrolle', subHeading: '' }]);
    await settle();
    expect(page.textContent).toContain(book.goschedulePatient);
  });
});

it.each([
  ['', TEXTS.doctor.appointment.confirmation.title.ACCEPTED, actions.toDossier],
  ['?id=a', TEXTS.doctor.appointment.confirmation.title.ACCEPTED, actions.viewAppointment],
  [`?start=${encodeURIComponent(SLOT)}`, 'So., 07.04.2030, 08:00', actions.toDossier],
  [`?start=${encodeURIComponent(SLOT)}`, 'Für Mia Meier, 14.03.2015', actions.toDossier],
  ['?status=failure&reason=slotGone', appointments.slotGone, actions.chooseNewTimeslot],
  ['?status=failure&reason=refused', appointments.bookingFailedCheckDetails, actions.chooseNewTimeslot],
  ['?status=failure&reason=noAnswer', TEXTS.common.error.noAnswer, actions.toDossier],
  ['?mode=delete', appointments.delete.title, actions.toOverview],
  ['?mode=delete&status=failure&reason=refused', appointments.deleteFailed.title, actions.back],
])('the result page with "%s" says "%s"', async (query, text, way) => {
  const { appointmentDetailPageEntered, bookAppointmentClicked, bookAppointmentFailed } =
    GoscheduleAppointmentActions;
  const mia = { firstName: 'Mia', lastName: 'Meier', birthdate: '2015-03-14' };
  const params = { ...mia, startDateTime: SLOT } as GoscheduleBookingRequest;
  const { page } = await open(
    `confirmation/a/t${query}`,
    appointmentDetailPageEntered({ appointmentId: 'a' }),
    bookAppointmentClicked({ params }),
    bookAppointmentFailed({ params, reason: 'refused' }),
  );
  expect(page.textContent).toContain(text);
  expect(page.querySelector('ion-footer vylo-button button')?.textContent.trim()).toBe(way);
});

it('says nothing of the last booking on the result page of one before it', async () => {
  const params = { firstName: 'Tim', lastName: 'Meier', startDateTime: SLOT } as GoscheduleBookingRequest;
  const { page } = await open(
    `confirmation/a/t?start=${encodeURIComponent('2030-04-07T14:00:00+02:00')}`,
    GoscheduleAppointmentActions.bookAppointmentClicked({ params }),
  );
  expect(page.textContent).toContain(TEXTS.doctor.appointment.confirmation.title.ACCEPTED);
  expect(page.textContent).not.toContain('Tim');
});
