import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Actions, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { backAnimated, go } from '@vylo/core/store/core.actions';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import type { AppointmentBooking, HealthProvider } from '@vylo/doctors/public/health-provider';
import { DoctorSelectorComponent } from '@vylo/doctors/widgets/doctor-selector.component';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { doctor, practice } from '../../../testing/health-providers';
import { BookingStoreModule } from '../booking-store.module';
import type { FlowStartData } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { SelectBookingFlowActions } from '../public/select-booking-flow.actions';
import { SelectBookingFlowModule } from './select-booking-flow.module';

const { actions } = TEXTS.common;
const HUB = '/select-booking-flow';

async function open(address: string) {
  const { store } = setUpApp([
    importProvidersFrom(BookingStoreModule),
    provideRouter([{ path: 'select-booking-flow', loadChildren: () => SelectBookingFlowModule }]),
  ]);
  const activeServices = ['APPOINTMENT_BOOKING_MEDICOSEARCH', 'PHARMACY_APPOINTMENT_BOOKING'];
  // Somebody whom nothing is missing.
  vi.spyOn(TestBed.inject(AccessRequirementsService), 'resolveRequiredActions').mockReturnValue([]);
  store.dispatch(
    LayoutActions.loadLayoutSucceeded({ layoutConfig: { ...defaultLayout(TEXTS), activeServices } }),
  );
  const harness = await RouterTestingHarness.create(HUB + address);
  const page = harness.routeNativeElement as HTMLElement;
  return {
    page,
    chooseInField: (provider: HealthProvider) =>
      harness.fixture.debugElement
        .query(By.directive(DoctorSelectorComponent))
        .triggerEventHandler('vyloChange', provider),
    dispatch: async (action: Action) => {
      store.dispatch(action);
      await harness.fixture.whenStable();
    },
    mainButton: () => page.querySelector<HTMLButtonElement>('ion-footer button'),
  };
}

const flow = (data: FlowStartData) =>
  FlowEngineActions.flowStarted({
    flowType: 'ONEDOC_PHARMACY_CREATE',
    data,
    initialRoute: '/select-booking-flow/start',
  });
const prescribed = { prescriptionId: 'p' };

it.each<[string, string, Action]>([
  ['/heartCheck/info?prescriptionId=p', actions.continue, flow({ providedService: 'HEART_CHECK' })],
  [
    '/vaccinationFlu/info?prescriptionId=p',
    actions.continueBooking,
    backAnimated({ path: [`${HUB}/vaccination`], query: prescribed }),
  ],
  [
    '/primaryCare/info?prescriptionId=p',
    actions.continue,
    go({ path: [HUB, 'primaryCare', 'conditions'], query: prescribed }),
  ],
  [
    '/primaryCare/conditions?prescriptionId=p',
    actions.confirm,
    flow({ providedServices: ['PRIMARY_CARE'], ...prescribed }),
  ],
])('%s goes on with "%s"', async (address, text, next) => {
  const { mainButton } = await open(address);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  expect(mainButton()?.textContent.trim()).toBe(text);
  mainButton()?.click();
  expect(seen[0]).toEqual(next);
});

it.each(['heartCheck', 'bloodPressure', 'cholesterol', 'bloodSugar', 'diabetesCheck', 'allergyCheck'])(
  'the page about %s begins with when to call 144',
  async (key) => {
    const { page } = await open(`/${key}/info`);
    const [first] = page.querySelectorAll('vylo-card p');
    expect(first?.textContent).toContain('144');
  },
);

it.each([
  ['', '/start'],
  ['/nothing/info', '/start'],
  // Not one service but a group.
  ['/vaccinations/info', '/start'],
  ['/vaccination/condition?prescriptionId=p', '/vaccination?prescriptionId=p'],
  ['/vaccination/condition?services=vaccinationFlu', '/vaccination/condition?services=vaccinationFlu'],
])('"%s" shows %s', async (address, shown) => {
  await open(address);
  expect(TestBed.inject(Router).url).toBe(HUB + shown);
});

it('books only where there is a way, and with a consent that is on the screen', async () => {
  const { page, dispatch, mainButton } = await open('/find/doctor');
  const choose = (id: string, appointmentBooking: AppointmentBooking) =>
    dispatch(
      SelectBookingFlowActions.doctorSelected({ doctor: doctor(id, { extensions: { appointmentBooking } }) }),
    );
  const consent = () => page.querySelector<HTMLInputElement>('vylo-legal-agreement input');
  const byWidget = { hpdEnabled: true, medicosearch: { practicePermanentId: 'p' } };

  await choose('a', byWidget);
  expect(isDisabled(mainButton())).toBe(true);
  consent()?.click();
  await choose('b', byWidget);
  expect([consent()?.checked, isDisabled(mainButton())]).toEqual([true, false]);

  await choose('c', { hpdEnabled: true });
  expect(page.textContent).toContain(TEXTS.doctor.detail.bookingNotSupported);
  expect([consent(), isDisabled(mainButton())]).toEqual([null, true]);
});

it('leads from a practice to the doctors there, who are what is booked', async () => {
  const { chooseInField } = await open('/find/doctor');
  const opened: string[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(DoctorPageActions.doctorCardClicked))
    .subscribe(({ doctorId }) => opened.push(doctorId));
  chooseInField(doctor('a'));
  expect(opened).toEqual([]);
  chooseInField(practice('see'));
  expect(opened).toEqual(['see']);
});
