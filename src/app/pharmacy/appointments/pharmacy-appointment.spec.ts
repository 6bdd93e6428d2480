import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import * as CoreActions from '@vylo/core/store/core.actions';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { addMinutes } from 'date-fns';
import { of } from 'rxjs';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { typeInto } from '../../../testing/fields';
import { openPages } from '../../../testing/pages';
import { holdSecondTries } from '../../../testing/second-tries';
import type { PharmacyAppointment } from '../public/pharmacy-appointment';
import {
  PharmacyAppointmentActions,
  PharmacyAppointmentTimeslotActions,
} from '../public/pharmacy-appointment.actions';
import { PharmacyAppointmentDetailPage } from './pharmacy-appointment-detail.page';
import { PharmacyAppointmentStoreModule } from './pharmacy-appointment-store.module';
import { PharmacyAppointmentTimeslotPage } from './pharmacy-appointment-timeslot.page';
import { PharmacyAppointmentModule } from './pharmacy-appointment.module';

const { actions, appointments, error } = TEXTS.common;
const { appointment: words, book, selectTimeslot } = TEXTS.pharmacy;
const DAY = 24 * 60;
const NEW_TIME = '2099-07-15T14:00:00+02:00';
const START = '/pharmacy-appointment';

const booked = (
  minutesAhead = 3 * DAY,
  differences: Partial<PharmacyAppointment> = {},
): PharmacyAppointment => ({
  id: 'a',
  status: 'OPEN',
  comment: 'Rollstuhl',
  startDateTime: addMinutes(new Date(), minutesAhead).toISOString(),
  endDateTime: addMinutes(new Date(), minutesAhead + 15).toISOString(),
  service: 'VACCINATION_FLU',
  locationId: 'bear',
  address: { name: 'Apotheke zum Bären', street: 'Marktgasse 3', zipCode: '3011', city: 'Bern' },
  ...differences,
});

async function visit() {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(StoreRouterConnectingModule.forRoot(), PharmacyAppointmentStoreModule),
    provideRouter([
      { path: 'pharmacy-appointment', loadChildren: () => PharmacyAppointmentModule },
      { path: '**', children: [] },
    ]),
  ]);
  store.dispatch(loggedIn);
  const questions = TestBed.inject(ModalHelperService);
  vi.spyOn(questions, 'openConfirmCancelAppointment').mockReturnValue(of(true));
  vi.spyOn(questions, 'openConfirmDiscardChanges').mockReturnValue(of(true));
  const seen: Action[] = [];
  TestBed.inject(Actions)
    .pipe(
      ofType(CoreActions.go, CoreActions.backAnimated, CoreActions.notifySuccess, CoreActions.notifyError),
    )
    .subscribe((action) => seen.push(action));
  return {
    store,
    seen,
    ...(await openPages()),
    request: (end: string, method = 'GET') =>
      TestBed.inject(HttpTestingController).expectOne(
        (request) => request.method === method && request.url.endsWith(end),
      ),
  };
}

async function open(appointment?: PharmacyAppointment) {
  const app = await visit();
  const component = await app.harness.navigateByUrl(`${START}/appointment/a`, PharmacyAppointmentDetailPage);
  const enter = async (answer: PharmacyAppointment[]) => {
    component.ionViewWillEnter();
    app.request('/appointments').flush(answer);
    await app.settle();
  };
  const chooseTime = async (dateTime = NEW_TIME) => {
    app.store.dispatch(PharmacyAppointmentTimeslotActions.dateTimeSelected({ dateTime }));
    app.store.dispatch(PharmacyAppointmentTimeslotActions.timeslotChosen());
    await app.settle();
  };
  if (appointment) await enter([booked(5, { id: 'other' }), appointment]);
  return { ...app, component, enter, chooseTime };
}

describe('page of a pharmacy appointment', () => {
  it('shows it after a second try, and never another one', async () => {
    const { button, component, page, request, settle, store, tap } = await open();
    component.ionViewWillEnter();
    request('/appointments').flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page().textContent).toContain(error.requestFailed);
    expect(button(actions.cancelAppointment)).toBeUndefined();
    await tap(actions.retry);
    request('/appointments').flush([booked()]);
    await settle();
    expect(page().textContent).toContain('Apotheke zum Bären');
    expect(page().textContent).toContain('Rollstuhl');

    store.dispatch(PharmacyAppointmentActions.detailPageLoaded({ appointmentId: 'b' }));
    request('/appointments').flush([booked(DAY * 4, { id: 'b' })]);
    await settle();
    expect(page().textContent).not.toContain('Apotheke zum Bären');
    expect(button(actions.cancelAppointment)).toBeUndefined();
  });

  it('shows its new time to who comes back, also if it was moved elsewhere, and stays without an answer', async () => {
    const askAgainNow = holdSecondTries();
    const { page, request, settle } = await open(booked(0, { startDateTime: '2099-07-15T09:15:00+02:00' }));
    document.dispatchEvent(new Event('visibilitychange'));
    request('/appointments').error(new ProgressEvent('offline'));
    await settle();
    expect(page().textContent).toContain('09:15');
    askAgainNow();
    request('/appointments').flush([booked(0, { startDateTime: NEW_TIME })]);
    await settle();
    expect(page().textContent).toContain('14:00');
    expect(page().textContent).not.toContain('09:15');
  });

  it('says when it no longer exists', async () => {
    const { enter, page } = await open();
    await enter([booked(DAY * 3, { id: 'other' })]);
    expect(page().textContent).toContain(TEXTS.genericAppointment.detail.gone);
  });

  it.each([
    [DAY + 1, true],
    [DAY - 1, false],
    [-60, false],
  ])('%i minutes ahead it can be moved and cancelled: %s', async (minutes, can) => {
    const { button, page } = await open(booked(minutes));
    expect(page().textContent).toContain(words.cancelInfo);
    expect(button(actions.cancelAppointment) !== undefined).toBe(can);
    expect(button(appointments.changeTime) !== undefined).toBe(can);
  });

  it('sends the new time with the note, which outlives a look at other times', async () => {
    const { chooseTime, enter, page, request, seen, settle, tap } = await open(booked());
    await chooseTime('2099-07-16T08:00:00+02:00');
    expect(page().textContent).toContain(words.notSaved);
    typeInto(page().querySelector('textarea') as HTMLTextAreaElement, 'Rollator, BP > 160/100');
    await enter([booked()]);
    await chooseTime();
    expect(page().querySelector('textarea')?.value).toBe('Rollator, BP > 160/100');
    await tap(words.save);
    const change = request('/appointments/a', 'PUT');
    expect(change.request.body).toEqual({ startDateTime: NEW_TIME, comment: 'Rollator, BP > 160/100' });
    document.dispatchEvent(new Event('visibilitychange'));
    const older = request('/appointments');
    change.flush(booked(0, { startDateTime: NEW_TIME }));
    expect(older.cancelled).toBe(true);
    request('/appointments').error(new ProgressEvent('offline'));
    await settle();
    expect(page().textContent).toContain('14:00');
    expect(page().textContent).not.toContain(words.notSaved);
    expect(seen.at(-1)).toMatchObject({ path: [`${START}/book-appointment`, 'success', 'a'] });
  });

  it('is moved once by two quick taps, and nothing else is chosen or written meanwhile', async () => {
    const { button, chooseTime, page, request, tap } = await open(booked());
    await chooseTime();
    button(words.save)?.click();
    await tap(words.save);
    expect(page().querySelector('textarea')?.closest<HTMLElement>('.flex-layout')?.inert).toBe(true);
    request('/appointments/a', 'PUT').flush(booked(0, { startDateTime: NEW_TIME }));
    request('/appointments');
    TestBed.inject(HttpTestingController).verify();
  });

  it.each([
    [409, 'SLOT_GONE', 'slotGone', false],
    [409, 'TOO_LATE_TO_CHANGE', 'tooLate', false],
    [400, 'INVALID_COMMENT', 'edit', true],
    [500, '', 'noAnswer', true],
  ])('keeps the new time after failure %i %s only if it may help', async (status, code, mode, isKept) => {
    const { button, chooseTime, request, seen, settle, tap } = await open(booked());
    await chooseTime();
    await tap(words.save);
    request('/appointments/a', 'PUT').flush({ code }, { status, statusText: 'No' });
    if (mode === 'slotGone') request('/appointments').flush([booked()]);
    await settle();
    expect(seen.at(-1)).toMatchObject({ path: [`${START}/book-appointment`, 'failed'], query: { mode } });
    expect(button(words.save) !== undefined).toBe(isKept);
  });

  it('is moved, too, when it has taken the slot itself, and only the answer got lost', async () => {
    const { chooseTime, request, seen, tap } = await open(booked());
    await chooseTime();
    await tap(words.save);
    request('/appointments/a', 'PUT').flush({ code: 'SLOT_GONE' }, { status: 409, statusText: 'No' });
    const moved = booked(0, { startDateTime: NEW_TIME });
    request('/appointments').flush([moved]);
    const note = request('/appointments/a', 'PUT');
    expect(note.request.body).toEqual({ startDateTime: null, comment: 'Rollstuhl' });
    note.flush(moved);
    expect(seen.at(-1)).toMatchObject({ path: [`${START}/book-appointment`, 'success', 'a'] });
  });

  it('has nothing left to save when only the answer to a change got lost', async () => {
    const { button, chooseTime, enter } = await open(booked());
    await chooseTime();
    await enter([booked(0, { startDateTime: new Date(NEW_TIME).toISOString() })]);
    expect(button(words.save)).toBeUndefined();
  });

  it('asks before it forgets a new time', async () => {
    const { chooseTime, page, seen, settle } = await open(booked());
    await chooseTime();
    page().querySelector<HTMLElement>(`vylo-page-toolbar [aria-label="${actions.back}"]`)?.click();
    await settle();
    expect(page().textContent).not.toContain(words.notSaved);
    expect(seen.at(-1)).toMatchObject({ path: ['/page/home'] });
  });

  it('is followed by another one once it is cancelled', async () => {
    const { page, request, seen, settle, tap } = await open(booked());
    await tap(actions.cancelAppointment);
    // Already gone: an earlier answer got lost.
    request('/appointments/a', 'DELETE').flush('', { status: 404, statusText: 'Not Found' });
    await settle();
    expect(seen.at(-1)).toMatchObject({ query: { mode: 'delete' } });
    expect(page().textContent).toContain(TEXTS.genericAppointment.detail.gone);
  });
});

it.each([
  [200, '', TEXTS.doctor.appointment.modal.delete.succeeded.CANCEL],
  [500, '', appointments.bookingUnanswered],
  [409, 'TOO_LATE_TO_CANCEL', TEXTS.doctor.appointment.modal.delete.refused.CANCEL],
])('the dossier only tells what became of a cancellation: %i %s', async (status, code, message) => {
  const { harness, request, seen, store } = await visit();
  await harness.navigateByUrl('/page/dossier');
  store.dispatch(PharmacyAppointmentActions.cancelAppointmentClicked({ appointmentId: 'a' }));
  request('/appointments/a', 'DELETE').flush({ code }, { status, statusText: 'Whatever' });
  expect(seen).toMatchObject([{ message }]);
});

describe('other times', () => {
  async function openTimes(minutesAhead?: number) {
    const app = await open(booked(minutesAhead));
    const component = await app.harness.navigateByUrl(
      `${START}/select-timeslot/a`,
      PharmacyAppointmentTimeslotPage,
    );
    component.ionViewWillEnter();
    await app.settle();
    return app;
  }

  it('are those of its pharmacy on the days that show, and one has to be tapped', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-07-13T10:00:00Z') });
    const { button, request, seen, settle, tap } = await openTimes();
    const load = request('/locations/bear/timeslots');
    expect(load.request.params.toString()).toBe(
      'startDate=2026-07-13&endDate=2026-08-11&service=VACCINATION_FLU',
    );
    load.flush({ data: { '2026-07-15': [{ startDateTime: '2026-07-15T14:00:00+02:00' }] } });
    await settle();
    expect(isDisabled(button(actions.next))).toBe(true);
    await tap('14:00');
    await tap(actions.next);
    expect(seen.at(-1)).toMatchObject({ path: [`${START}/appointment`, 'a'] });
    vi.useRealTimers();
  });

  it('reach beyond the day of a late appointment', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-07-13T10:00:00Z') });
    const { request } = await openTimes(45 * DAY);
    expect(request('/timeslots').request.params.get('endDate')).toBe('2026-09-03');
    vi.useRealTimers();
  });

  it('may not exist, which is no failure', async () => {
    const { page, request, settle, tap } = await openTimes();
    request('/timeslots').error(new ProgressEvent('offline'));
    await settle();
    expect(page().textContent).toContain(error.dataLoadingError);
    await tap(actions.retry);
    request('/timeslots').flush({ data: { '2099-07-15': [] } });
    await settle();
    expect(page().textContent).toContain(selectTimeslot.noneAvailable);
  });

  it('are never chosen for another appointment that was looked at since', async () => {
    const { harness } = await open(booked());
    await harness.navigateByUrl(`${START}/select-timeslot/b`);
    expect(TestBed.inject(Router).url).toBe(`${START}/appointment/b`);
  });
});

it.each([
  ['success/a?mode=edit', book.edit.title, actions.toOverview],
  ['success/a?mode=edit', 'Marktgasse 3, 3011 Bern', actions.toOverview],
  ['success/a?mode=delete', appointments.delete.title, actions.toOverview],
  ['success/a', book.book.title, actions.toOverview],
  ['success/b', TEXTS.genericAppointment.detail.gone, actions.toOverview],
  ['failed?mode=edit', book.editFailed.lead, actions.back],
  ['failed?mode=noAnswer', appointments.lookInDossier, actions.back],
  ['failed?mode=slotGone', appointments.slotGone, actions.chooseNewTimeslot],
  ['failed?mode=tooLate', words.tooLate, actions.back],
  ['failed?mode=deleteRefused', appointments.deleteFailed.title, actions.back],
  ['failed', book.bookFailed.title, book.bookFailed.back],
])('the result page %s says "%s"', async (address, text, way) => {
  const { button, harness, page, request, settle, store } = await visit();
  const appointmentId = /success\/(\w)/.exec(address)?.[1] ?? 'a';
  store.dispatch(PharmacyAppointmentActions.detailPageLoaded({ appointmentId }));
  await harness.navigateByUrl(`${START}/book-appointment/${address}`);
  request('/appointments').flush([booked()]);
  await settle();
  expect(page().textContent).toContain(text);
  expect(button(way)).toBeDefined();
});
