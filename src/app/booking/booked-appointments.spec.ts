import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { StoreModule } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { appPaused, appReady, appResumed, setConnectionStatusOnline } from '@vylo/core/store/core.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { CONFIRM_MODAL_ID } from '@vylo/ui/modals/confirm-modal.component';
import { addDays } from 'date-fns';
import { TEXTS, loggedIn, setUpApp } from '../../testing/app';
import { dossierItem } from '../../testing/dossier';
import { openPages } from '../../testing/pages';
import { holdSecondTries } from '../../testing/second-tries';
import { BookingStoreModule } from './booking-store.module';
import { DoctorAppointmentModule } from './doctor-appointment/doctor-appointment.module';
import { DoctorAppointmentGoscheduleModule } from './doctor-appointment-goschedule/doctor-appointment-goschedule.module';
import { GenericAppointmentModule } from './generic-appointment/generic-appointment.module';

const { actions, error } = TEXTS.common;
const address = { name: 'Dr. Frei', street: '', zipCode: '', city: '' };
const at = (hour: string) => `${addDays(new Date(), 5).toISOString().slice(0, 10)}T${hour}:00:00Z`;

const KINDS = [
  {
    kind: 'the widget',
    page: '/widget/detail/a',
    booked: (hour: string) => ({ startTime: at(hour), bookingStatus: 'ACCEPTED', doctorAddress: address }),
  },
  {
    kind: 'goSchedule',
    page: '/goschedule/detail/a',
    booked: (hour: string) => ({ startDateTime: at(hour), doctorAddress: address }),
  },
  {
    kind: 'a flow',
    page: '/flow/detail/a',
    booked: (hour: string) => ({ start: at(hour), address }),
  },
];

async function open(path: string) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(BookingStoreModule, StoreModule.forFeature(dossierFeature)),
    provideRouter([
      { path: 'widget', loadChildren: () => DoctorAppointmentModule },
      { path: 'goschedule', loadChildren: () => DoctorAppointmentGoscheduleModule },
      { path: 'flow', loadChildren: () => GenericAppointmentModule },
    ]),
  ]);
  store.dispatch(loggedIn);
  const { harness, page, settle, tap } = await openPages();
  ((await harness.navigateByUrl(path)) as ViewWillEnter).ionViewWillEnter();
  await settle();
  const request = (method = 'GET') =>
    TestBed.inject(HttpTestingController).expectOne(
      (sent) => sent.method === method && sent.url.endsWith('appointments/a'),
    );
  return {
    store,
    page,
    settle,
    tap,
    request,
    answer: async (appointment: object) => {
      request().flush({ id: 'a', ...appointment });
      await settle();
    },
    comeBack: async () => {
      document.dispatchEvent(new Event('visibilitychange'));
      await settle();
    },
    time: () => /\d\d:00/.exec(page().querySelector('vylo-appointment-timeslot')?.textContent ?? '')?.[0],
  };
}

const swiss = (hour: string) =>
  new Date(at(hour)).toLocaleTimeString('de-CH', { timeZone: 'Europe/Zurich', timeStyle: 'short' });

describe.each(KINDS)('an appointment of $kind', ({ page, booked }) => {
  it('that was moved meanwhile shows its new time to who comes back, however late the line does', async () => {
    const askAgainNow = holdSecondTries();
    const app = await open(page);
    const { answer, comeBack, request, settle, store, tap, time } = app;
    const lose = async () => {
      request().error(new ProgressEvent('offline'));
      await settle();
    };
    store.dispatch(appReady());
    // Who opens it hears at once that there is no line.
    await lose();
    expect(app.page().textContent).toContain(error.requestFailed);
    await tap(actions.retry);
    await answer(booked('08'));

    await comeBack();
    await lose();
    expect(time()).toBe(swiss('08'));
    askAgainNow();
    await answer(booked('13'));
    expect(time()).toBe(swiss('13'));

    await comeBack();
    await lose();
    askAgainNow();
    await lose();
    expect(time()).toBe(swiss('13'));
    store.dispatch(setConnectionStatusOnline());
    await answer(booked('10'));
    expect(time()).toBe(swiss('10'));

    store.dispatch(appPaused());
    store.dispatch(setConnectionStatusOnline());
    TestBed.inject(HttpTestingController).verify();
    store.dispatch(appResumed());
    await lose();
    askAgainNow();
    request().flush('', { status: 404, statusText: 'Cancelled' });
    await settle();
    expect(app.page().textContent).toContain(TEXTS.genericAppointment.detail.gone);
  });

  it('is no longer asked about once it has moved, and does not come back after its cancellation', async () => {
    const { answer, comeBack, request, settle, store, tap, time } = await open(page);
    await answer(booked('08'));
    const inDossier = (hour: string) => {
      const items = [dossierItem('GENERIC_APPOINTMENT', { id: 'a', dateTime: at(hour) })];
      store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    };
    const question = () => document.getElementById(CONFIRM_MODAL_ID);
    const ask = async () => {
      await tap(actions.cancelAppointment);
      await vi.waitFor(() => expect(question()?.textContent).toContain(actions.yesCancel));
    };
    inDossier('08');
    await ask();
    inDossier('08');
    await settle();
    expect(question()).not.toBeNull();
    inDossier('13');
    await vi.waitFor(() => expect(question()).toBeNull());

    await ask();
    await comeBack();
    const outdated = request();
    const yes = [...(question()?.querySelectorAll('button') ?? [])];
    await vi.waitFor(() => {
      yes.find((button) => button.textContent.includes(actions.yesCancel))?.click();
      request('DELETE').flush(null);
    });
    outdated.flush({ id: 'a', ...booked('08') });
    await settle();
    expect(time()).toBeUndefined();
  });
});
