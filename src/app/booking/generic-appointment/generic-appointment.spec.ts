import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { logger } from '@vylo/core/logger/logger';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { addMinutes } from 'date-fns';
import { of } from 'rxjs';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { openPages } from '../../../testing/pages';
import { BookingStoreModule } from '../booking-store.module';
import { CancellationResultPage } from '../cancellation-result.page';
import type { GenericAppointment } from '../public/generic-appointment';
import { GenericAppointmentActions } from '../public/generic-appointment.actions';
import { GenericAppointmentDetailPage } from './generic-appointment-detail.page';
import { GenericAppointmentModule } from './generic-appointment.module';

const { actions, appointments, error } = TEXTS.common;
const { detail } = TEXTS.genericAppointment;

const booked = (differences: Partial<GenericAppointment> = {}): GenericAppointment => ({
  id: 'a',
  appointmentType: 'ONEDOC_DOCTOR',
  start: addMinutes(new Date(), 3 * 24 * 60).toISOString(),
  name: 'Praxis am See',
  address: { street: 'Seestrasse 5', zipCode: '8002', city: 'Zürich' },
  serviceType: 'Kontrolle',
  patient: { firstName: 'Luca', lastName: 'Meier' },
  ...differences,
});

async function visit() {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(BookingStoreModule),
    provideRouter([{ path: 'generic-appointment', loadChildren: () => GenericAppointmentModule }]),
  ]);
  store.dispatch(loggedIn);
  return { store, ...(await openPages()) };
}

describe('page of an appointment', () => {
  async function open() {
    const app = await visit();
    const component = await app.harness.navigateByUrl(
      '/generic-appointment/detail/a',
      GenericAppointmentDetailPage,
    );
    component.ionViewWillEnter();
    await app.settle();
    const request = (id = 'a') =>
      TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith(`appointments/${id}`));
    return { ...app, page: app.page(), request };
  }

  it('shows it after a second try, and never another one', async () => {
    const { page, button, request, settle, store } = await open();
    request().flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page.textContent).toContain(error.requestFailed);
    button(actions.retry)?.click();
    request().flush(booked({ attendanceHint: 'Bitte <b>früh</b> kommen' }));
    await settle();
    expect(page.textContent).toContain('Praxis am See');
    expect(page.textContent).toContain('Bitte <b>früh</b> kommen');

    store.dispatch(GenericAppointmentActions.appointmentDetailPageEntered({ appointmentId: 'b' }));
    request('b').flush(booked({ id: 'b', name: 'Praxis am Berg' }));
    await settle();
    expect(page.textContent).not.toContain('Praxis am Berg');
    expect(button(actions.cancelAppointment)).toBeUndefined();
  });

  it('says when it no longer exists', async () => {
    const { page, button, request, settle } = await open();
    request().flush('', { status: 404, statusText: 'Not Found' });
    await settle();
    expect(page.textContent).toContain(detail.gone);
    expect(button(actions.retry)).toBeUndefined();
  });

  it.each([
    [24 * 60 + 1, 24, true],
    [24 * 60 - 1, 24, false],
    [1, undefined, true],
    [-1, undefined, false],
  ])(
    '%i minutes ahead, with a deadline of %s hours: can be cancelled and moved %s',
    async (minutes, hours, can) => {
      const { button, request, settle } = await open();
      request().flush(
        booked({
          start: addMinutes(new Date(), minutes).toISOString(),
          cancellationDeadlineInHours: hours,
          hasUpdateFlow: true,
        }),
      );
      await settle();
      expect(isDisabled(button(actions.cancelAppointment))).toBe(!can);
      expect(button(appointments.changeTime) !== undefined).toBe(can);
    },
  );

  it.each([
    ['ONEDOC_DOCTOR', 'ONEDOC_DOCTOR_UPDATE'],
    ['ONEDOC_PHARMACY', 'ONEDOC_PHARMACY_UPDATE'],
    ['GOSCHEDULE_DOCTOR', undefined],
  ] as const)('of %s is moved by %s', async (appointmentType, flowType) => {
    const { button, request, settle } = await open();
    request().flush(booked({ appointmentType, hasUpdateFlow: true }));
    await settle();
    button(appointments.changeTime)?.click();
    const [start] = TestBed.inject(HttpTestingController).match(({ url }) =>
      url.endsWith('flowengine/flows'),
    );
    expect(start?.request.body.flowType).toBe(flowType);
    if (flowType) expect(start?.request.body.step.data).toEqual({ appointmentId: 'a' });
  });

  it('cancels it once the user has confirmed', async () => {
    const { page, button, request, settle } = await open();
    vi.spyOn(TestBed.inject(ModalHelperService), 'openConfirmCancelAppointment').mockReturnValue(of(true));
    request().flush(booked());
    await settle();
    button(actions.cancelAppointment)?.click();
    const cancellation = request();
    expect(cancellation.request.method).toBe('DELETE');
    cancellation.flush(null);
    await settle();
    expect(page.textContent).toContain(detail.gone);
  });
});

it.each([
  ['status=success', appointments.delete.title, actions.toOverview],
  [
    'status=success&isVaccinationWithPrescription=true',
    appointments.delete.vaccinationAppointmentLead,
    actions.toOverview,
  ],
  [
    'status=success&isVaccinationWithPrescription=true&pharmacyId=bear',
    appointments.delete.vaccinationAppointmentLead,
    actions.toPharmacy,
  ],
  [
    'status=success&isVaccinationWithPrescription=false&pharmacyId=bear',
    appointments.delete.title,
    actions.toOverview,
  ],
  ['status=failure&reason=refused', appointments.deleteFailed.title, actions.back],
  ['status=failure&reason=noAnswer', appointments.lookInDossier, actions.back],
])('the page after a cancellation with %s says "%s"', async (query, text, way) => {
  const { harness, store } = await visit();
  store.dispatch(GenericAppointmentActions.appointmentDetailPageEntered({ appointmentId: 'a' }));
  await harness.navigateByUrl(`/generic-appointment/cancel/a?${query}`, CancellationResultPage);
  const page = harness.routeNativeElement as HTMLElement;
  expect(page.textContent).toContain(text);
  expect(page.querySelector('ion-footer vylo-button button')?.textContent.trim()).toBe(way);
});
