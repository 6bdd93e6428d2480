import { HttpTestingController } from '@angular/common/http/testing';
import { ChangeDetectionStrategy, Component, importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import { type Action, StoreModule } from '@ngrx/store';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { environment } from '@vylo/core/settings/environment';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { EMPTY, of, throwError } from 'rxjs';
import { TEXTS, setUpApp } from '../../testing/app';
import { dossierItem } from '../../testing/dossier';
import { doctor } from '../../testing/health-providers';
import { holdSecondTries } from '../../testing/second-tries';
import { BookingStoreModule } from './booking-store.module';
import type { GenericAppointment } from './public/generic-appointment';
import { GenericAppointmentActions } from './public/generic-appointment.actions';
import type { GoscheduleAppointment, GoscheduleBookFormValues } from './public/goschedule-appointment';
import { GoscheduleAppointmentActions } from './public/goschedule-appointment.actions';
import {
  selectAppointment,
  selectBookFormValues,
  selectTimeslots,
} from './public/goschedule-appointment.store';
import { MedicosearchAppointmentActions } from './public/medicosearch-appointment.actions';
import {
  selectButtonLabel,
  selectDoctorAppointmentRequestState,
} from './public/medicosearch-appointment.store';
import type { DoctorBookingStatus } from './public/common-appointment';
import { DoctorAppointmentService } from './public/doctor-appointment.service';
import type { MedicosearchBooking } from './public/medicosearch-booking';
import { SelectBookingFlowActions } from './public/select-booking-flow.actions';

@Component({ selector: 'vylo-any', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class AnyPage {}

const FAILURE = { status: 500, statusText: 'Broken' };
const texts = TEXTS.doctor.appointment.modal.delete;

async function setUp(url = '/page/dossier', isSure = true) {
  const { store } = setUpApp([
    provideRouter([{ path: '**', component: AnyPage }]),
    importProvidersFrom(
      StoreRouterConnectingModule.forRoot(),
      BookingStoreModule,
      StoreModule.forFeature(dossierFeature),
    ),
    {
      provide: ModalHelperService,
      useValue: {
        openConfirmCancelAppointment: () => of(isSure),
        openConfirmDeleteAppointment: () => of(isSure),
      },
    },
  ]);
  await TestBed.inject(Router).navigateByUrl(url);
  const seen: Action[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(go, notifyError, notifySuccess))
    .subscribe((action) => seen.push(action));
  const backend = TestBed.inject(HttpTestingController);
  return {
    store,
    backend,
    seen,
    request: (path: string) => backend.expectOne(({ url }) => url === environment.apiUrl + path),
  };
}

describe('cancelling', () => {
  const vaccination = {
    id: '1',
    appointmentType: 'ONEDOC_PHARMACY',
    providedService: 'VACCINATION_TBE',
    prescriptionId: 'p',
    pharmacyId: { hpdId: 'bear' },
  } as GenericAppointment;
  const kinds: { kind: string; path: string; click: Action; done: Action; notDone: Action }[] = [
    {
      kind: 'a booking of the widget',
      path: 'healthprovider/medicosearch/appointments/1',
      click: MedicosearchAppointmentActions.cancelDoctorAppointmentClicked({
        appointment: { id: '1' } as MedicosearchBooking,
      }),
      done: go({ path: ['/doctor/appointment/detail/result'], query: { result: 'success', mode: 'CANCEL' } }),
      notDone: go({
        path: ['/doctor/appointment/detail/result'],
        query: { result: 'failed', mode: 'CANCEL', reason: 'noAnswer' },
      }),
    },
    {
      kind: 'a booking with goSchedule',
      path: 'healthprovider/goschedule/appointments/1',
      click: GoscheduleAppointmentActions.cancelDoctorAppointmentClicked({
        appointment: { id: '1', doctorId: 'd', treatmentId: 't' } as GoscheduleAppointment,
      }),
      done: go({
        path: ['/doctor/appointment-goschedule', 'confirmation', 'd', 't'],
        query: { mode: 'delete', status: 'success' },
      }),
      notDone: go({
        path: ['/doctor/appointment-goschedule', 'confirmation', 'd', 't'],
        query: { mode: 'delete', status: 'failure', reason: 'noAnswer' },
      }),
    },
    {
      kind: 'a booking by flow',
      path: 'appointment/appointments/1',
      click: GenericAppointmentActions.cancelAppointmentClicked({ appointment: vaccination }),
      done: go({
        path: ['/generic-appointment/cancel', '1'],
        query: { status: 'success', isVaccinationWithPrescription: true, pharmacyId: 'bear' },
      }),
      notDone: go({
        path: ['/generic-appointment/cancel', '1'],
        query: { status: 'failure', reason: 'noAnswer' },
      }),
    },
  ];

  it.each(kinds)('$kind is told by a page to who looks at it', async ({ path, click, done, notDone }) => {
    const { store, seen, request } = await setUp('/some/detail/1');
    store.dispatch(click);
    request(path).flush(null, FAILURE);
    store.dispatch(click);
    request(path).flush(null);
    expect(seen).toEqual([notDone, done].map((page) => ({ ...page, anew: true })));
  });

  it.each(kinds)('$kind is told by a message that names it in the dossier', async ({ path, click }) => {
    const { store, seen, request } = await setUp();
    const items = [dossierItem('GENERIC_APPOINTMENT', { id: '1', serviceType: 'Kontrolle' })];
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    const askAgainNow = holdSecondTries();
    store.dispatch(click);
    // Without a connection nobody knows, however often it is tried.
    request(path).error(new ProgressEvent('offline'));
    askAgainNow();
    request(path).error(new ProgressEvent('offline'));
    store.dispatch(click);
    request(path).flush(null, { status: 409, statusText: 'Too late' });
    store.dispatch(click);
    // The cancellation had worked, only its answer got lost.
    request(path).error(new ProgressEvent('error'));
    askAgainNow();
    request(path).flush(null, { status: 404, statusText: 'Unknown' });
    const told = (message: string) => ({
      message: `Kontrolle, 15.01.2026 | 09:00 (Schweizer Zeit) – ${message}`,
      duration: ToastDuration.LONG,
    });
    expect(seen).toEqual([
      notifyError(told(TEXTS.common.appointments.bookingUnanswered)),
      notifyError(told(texts.refused.CANCEL)),
      notifySuccess(told(texts.succeeded.CANCEL)),
    ]);
  });

  it('asks above the page of an appointment about no time where the dossier knows another one', async () => {
    const { store } = await setUp('/generic-appointment/detail/1');
    const ask = vi.spyOn(TestBed.inject(ModalHelperService), 'openConfirmCancelAppointment');
    const items = [dossierItem('GENERIC_APPOINTMENT', { id: '1', serviceType: 'Kontrolle' })];
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    const appointment = { ...vaccination, start: '2026-01-15T13:00:00Z', serviceType: 'Kontrolle' };
    store.dispatch(GenericAppointmentActions.cancelAppointmentClicked({ appointment }));
    expect(ask).toHaveBeenCalledWith(undefined);
  });

  it.each(kinds)('$kind needs a yes', async ({ click }) => {
    const { store, backend } = await setUp('/page/dossier', false);
    store.dispatch(click);
    backend.verify();
  });

  it('in the dossier leaves the appointment alone that is looked at meanwhile', async () => {
    const { store, request } = await setUp();
    const shown = store.selectSignal(selectAppointment);
    const cancel = (id: string) => {
      const appointment = { id, doctorId: 'd', treatmentId: 't' } as GoscheduleAppointment;
      store.dispatch(GoscheduleAppointmentActions.cancelDoctorAppointmentClicked({ appointment }));
      return request(`healthprovider/goschedule/appointments/${id}`);
    };
    const [first, second] = [cancel('1'), cancel('2')];
    store.dispatch(GoscheduleAppointmentActions.appointmentDetailPageEntered({ appointmentId: '3' }));
    first.flush(null, FAILURE);
    expect(shown()).toMatchObject({ loading: true });
    request('healthprovider/goschedule/appointments/3').flush({ id: '3' });
    second.flush(null);
    expect(shown()).toMatchObject({ success: true, data: { id: '3' } });
  });

  it('one appointment does not keep the next from being cancelled', async () => {
    const { store, request } = await setUp();
    const cancel = (id: string) =>
      MedicosearchAppointmentActions.removeRejectedAppointmentClicked({
        appointment: { id } as MedicosearchBooking,
      });
    store.dispatch(cancel('1'));
    store.dispatch(cancel('2'));
    const first = request('healthprovider/medicosearch/appointments/1');
    request('healthprovider/medicosearch/appointments/2').flush(null);
    expect(first.cancelled).toBe(false);
  });
});

describe('a booking of the widget', () => {
  it.each<[DoctorBookingStatus[], string]>([
    [['ACCEPTED', 'ACCEPTED'], 'accepted'],
    [['ACCEPTED', 'PENDING'], 'pending'],
    [[], 'accepted'],
  ])('that the practice answers with %j counts as %s', async (answers, status) => {
    const { store, seen, request } = await setUp('/doctor/appointment/booking/a');
    store.dispatch(MedicosearchAppointmentActions.medicoAppointmentsBooked({ appointments: [] }));
    request('healthprovider/medicosearch/appointments').flush(
      answers.map((bookingStatus) => ({ bookingStatus })),
    );
    // Nobody gets back to the widget and books again.
    const extras = { replaceUrl: true };
    expect(seen).toEqual([go({ path: ['/doctor/appointment/confirmation', status], extras })]);
  });

  it('is named to who books the next one by then, maybe with the same doctor', async () => {
    const { store, seen, request } = await setUp('/doctor/appointment/booking/a');
    const appointments = [{ doctorId: 'a', treatment: 'Kontrolle' } as MedicosearchBooking];
    store.dispatch(MedicosearchAppointmentActions.medicoAppointmentsBooked({ appointments }));
    await TestBed.inject(Router).navigateByUrl('/doctor/list/a');
    await TestBed.inject(Router).navigateByUrl('/doctor/appointment/booking/a');
    request('healthprovider/medicosearch/appointments').flush([{ bookingStatus: 'PENDING' }]);
    const message = `Kontrolle – ${TEXTS.doctor.appointment.confirmation.title.PENDING}`;
    expect(seen).toEqual([notifySuccess({ message, duration: ToastDuration.LONG })]);
  });

  it('calls nobody back from the emergency numbers who left before the widget had booked', async () => {
    const { store, seen, request } = await setUp('/sos');
    store.dispatch(MedicosearchAppointmentActions.medicoAppointmentsBooked({ appointments: [] }));
    request('healthprovider/medicosearch/appointments').flush([]);
    expect(seen).toMatchObject([{ type: notifySuccess.type }]);
  });

  it('calls nobody back whose next page is still loading', async () => {
    const { store, seen, request } = await setUp('/doctor/appointment/booking/a');
    store.dispatch(MedicosearchAppointmentActions.medicoAppointmentsBooked({ appointments: [] }));
    void TestBed.inject(Router).navigateByUrl('/doctor/list/a');
    request('healthprovider/medicosearch/appointments').flush([]);
    expect(seen).toMatchObject([{ type: notifySuccess.type }]);
  });

  it.each([
    ['our backend fails', throwError(() => new Error())],
    ['the session is lost', EMPTY],
  ])('is never reported as failed because %s', async (_, answer$) => {
    const { store, seen } = await setUp();
    vi.spyOn(TestBed.inject(DoctorAppointmentService), 'saveAppointments').mockReturnValue(answer$);
    store.dispatch(MedicosearchAppointmentActions.medicoAppointmentsBooked({ appointments: [] }));
    expect(seen).toEqual([
      notifyError({ message: TEXTS.doctor.appointment.bookedButNotSaved, duration: ToastDuration.LONG }),
    ]);
  });

  it('shows nothing of the appointment before', async () => {
    const { store, request } = await setUp();
    const state = store.selectSignal(selectDoctorAppointmentRequestState);
    const enter = (appointmentId: string) =>
      store.dispatch(MedicosearchAppointmentActions.appointmentDetailPageEntered({ appointmentId }));
    enter('1');
    request('healthprovider/medicosearch/appointments/1').flush({ id: '1' });
    expect(state().data?.id).toBe('1');
    enter('2');
    expect(state()).toMatchObject({ loading: true, data: undefined });
  });
});

it('the slots of one doctor are never offered for another, who does not hear either what the first was told', async () => {
  const { store, request } = await setUp();
  const timeslots = store.selectSignal(selectTimeslots);
  const look = (doctorId: string) => {
    store.dispatch(
      GoscheduleAppointmentActions.timeslotPageViewDateChanged({
        doctorId,
        treatmentId: 't',
        month: '2025-04',
      }),
    );
    return request(`healthprovider/goschedule/doctors/${doctorId}/treatments/t/slots`);
  };
  const first = look('a');
  expect(first.request.params.get('startDate')).toBe('2025-04-01T00:00:00.000Z');
  first.flush([{ slotDateTime: '2025-04-07T08:00:00Z' }]);
  expect(timeslots().data).toHaveLength(1);

  store.dispatch(GoscheduleAppointmentActions.treatmentSelected({ doctorId: 'b', treatmentId: 't' }));
  expect(timeslots().data).toBeUndefined();
  look('b').flush(null, FAILURE);
  expect(timeslots().data).toBeUndefined();

  const bookFormValues = { comment: 'Husten' } as GoscheduleBookFormValues;
  store.dispatch(GoscheduleAppointmentActions.bookFormValuesUpdated({ bookFormValues }));
  store.dispatch(DoctorPageActions.appointmentGoscheduleInfoPageEntered({ doctorId: 'b' }));
  expect(store.selectSignal(selectBookFormValues)()).toBeNull();
});

it('the hub gets its user back from the widget, and nobody else', async () => {
  const { store, seen } = await setUp();
  const label = store.selectSignal(selectButtonLabel);
  store.dispatch(SelectBookingFlowActions.doctorSelected({ doctor: doctor('a') }));
  store.dispatch(SelectBookingFlowActions.medicoSearchBookingClicked());
  expect(seen).toEqual([go({ path: ['/doctor/appointment/booking', 'a'] })]);
  expect(label()).toBe(TEXTS.common.actions.toAppointmentOverview);

  store.dispatch(DoctorPageActions.appointmentInfoPageEntered({ doctorId: 'a' }));
  expect(label()).toBeNull();
});
