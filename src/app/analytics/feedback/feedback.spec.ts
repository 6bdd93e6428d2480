import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { routerNavigationAction } from '@ngrx/router-store';
import { type Action, StoreModule } from '@ngrx/store';
import { type FlowStep, FlowType } from '@vylo/booking/public/flow';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { flowEngineFeature } from '@vylo/booking/public/flow-engine.store';
import { MedicosearchAppointmentActions } from '@vylo/booking/public/medicosearch-appointment.actions';
import type { AppModalOptions } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { resetApp } from '@vylo/core/store/core.actions';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { Subject } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { FeedbackModule } from './feedback.module';
import { selectCsatFeedbackLog } from './feedback.store';

const { feedback } = TEXTS.common.modal;
const aDoctor = DoctorPageActions.doctorCardClicked({ doctorId: '1' });
const home = LayoutActions.homePageEntered();
const identity = (sub: string | null) =>
  SharedAuthActions.auth0ClientStateUpdated({
    auth0ClientState: { idTokenClaims: sub ? { sub } : null, user: null },
  });

function setUp() {
  const { store } = setUpApp([
    importProvidersFrom(StoreModule.forFeature(flowEngineFeature), FeedbackModule),
  ]);
  const opened: { options: AppModalOptions; answer: Subject<{ data?: unknown }> }[] = [];
  vi.spyOn(TestBed.inject(ModalService), 'openForResult').mockImplementation((options) => {
    const answer = new Subject<{ data?: unknown }>();
    opened.push({ options, answer });
    return answer as never;
  });
  const visit = (url: string) =>
    store.dispatch(
      routerNavigationAction({
        payload: { event: { id: 1 }, routerState: { url } } as never,
      }),
    );
  store.dispatch(identity('anna'));
  store.dispatch(
    ProfileActions.loadUserProfileSucceeded({ userProfile: { language: 'de', basicInsurance: null } }),
  );
  visit('/page/home');
  return {
    log: store.selectSignal(selectCsatFeedbackLog),
    ids: () => opened.map(({ options }) => options.id),
    lastSheet: () => opened.at(-1)?.options.componentProps,
    answer: (data?: unknown) => {
      const answer = opened.at(-1)?.answer;
      answer?.next({ data });
      answer?.complete();
    },
    tell: (...actions: Action[]) => actions.forEach((action) => store.dispatch(action)),
    visit,
  };
}

const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

describe('feedback', () => {
  beforeAll(() =>
    Promise.all([import('./csat-feedback-modal.component'), import('./feedback-modal.component')]),
  );
  beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 10, 9) }));
  afterEach(() => document.querySelectorAll('ion-alert, input').forEach((element) => element.remove()));

  it('asks how it was after the user has come back, once', async () => {
    const { answer, ids, lastSheet, log, tell } = setUp();
    tell(aDoctor, home);
    await pass(900);
    expect(ids()).toEqual([]);
    await pass(200);
    expect(lastSheet()).toEqual({ serviceKey: 'DoctorSearch' });

    tell(LayoutActions.guidePageEntered());
    await pass(5000);
    answer();
    tell(home);
    await pass(5000);
    expect(ids()).toEqual(['CSAT_FEEDBACK_MODAL']);
    expect(log().DoctorSearch?.displayed).toBe(true);
    await expect(TestBed.inject(StorageService).getJSON(StorageKey.CSAT_FEEDBACK_LOG)).resolves.toEqual(
      log(),
    );
  });

  it.each<[string, (app: ReturnType<typeof setUp>) => void]>([
    ['needs the emergency numbers', ({ visit }) => visit('/sos')],
    ['looks for a doctor', ({ visit }) => visit('/doctor/search')],
    ['has lost the session', ({ tell }) => tell(identity(null))],
    ['is somebody else', ({ tell }) => tell(identity('beat'))],
    ['types', () => document.body.appendChild(document.createElement('input')).focus()],
  ])('asks nothing when the user by then %s', async (_, goOn) => {
    const app = setUp();
    app.tell(aDoctor, TelemedicineActions.bookingAborted(), home);
    await pass(500);
    goOn(app);
    await pass(5000);
    expect(app.ids()).toEqual([]);
  });

  it('asks nothing when the question itself comes only after the user has gone on', async () => {
    const { ids, tell, visit } = setUp();
    tell(aDoctor, TelemedicineActions.bookingAborted(), home);
    // No file arrives meanwhile.
    vi.advanceTimersByTime(2000);
    visit('/doctor/search');
    await pass(5000);
    expect(ids()).toEqual([]);
  });

  it('waits until nothing else is open', async () => {
    const { ids, tell } = setUp();
    const other = document.body.appendChild(document.createElement('ion-alert'));
    tell(aDoctor, home);
    await pass(5000);
    expect(ids()).toEqual([]);
    other.remove();
    await pass(1000);
    expect(ids()).toEqual(['CSAT_FEEDBACK_MODAL']);
  });

  it('brings nothing back of a user who has logged out while being asked', async () => {
    const { answer, log, tell } = setUp();
    tell(aDoctor, home);
    await pass(1000);
    tell(resetApp({ isFullReset: false }));
    answer();
    expect(log()).toEqual({});
  });

  it('asks nobody who has just called for help, not even about something else', async () => {
    const { ids, tell } = setUp();
    tell(aDoctor, LayoutActions.sosCalled(), home);
    await pass(5000);
    expect(ids()).toEqual([]);
  });

  it('notes nothing of somebody who is not logged in', () => {
    const { log, tell } = setUp();
    tell(identity(null), aDoctor);
    expect(log()).toEqual({});
  });

  it.each([
    ['doctor', 'today', ['SymptomChecker']],
    ['hospital', 'today', []],
    ['doctor', 'immediately', []],
  ])('a symptom check that says %s, %s, is followed by %j', (where, when, expected) => {
    const { log, tell } = setUp();
    const decisions = { decisionItem1: { decisionCode: when }, decisionItems2: [{ decisionCode: where }] };
    const assessment = { id: '1', token: '', createDate: '', assessment: { decisions } };
    tell(SymptomcheckerActions.evaluateAssessmentSuccess({ forOther: false, assessment }));
    expect(Object.keys(log())).toEqual(expected);
  });

  const flow = (flowType: FlowType) =>
    FlowEngineActions.stepStarted({
      flow: { flowEntityId: '1', flowType, step: { stepId: '1' } as FlowStep },
    });
  const left = FlowEngineActions.flowAborted();
  const widgetLeft = MedicosearchAppointmentActions.bookingMedicoAppointmentAborted();
  const pharmacyLeft = PharmacyAppointmentActions.vaccinationLeaveConfirmed();

  it.each([
    ['a doctor’s appointment', [flow(FlowType.ONEDOC_DOCTOR_UPDATE), left], ['doctorAppointment']],
    ['the booking widget', [widgetLeft], ['doctorAppointment']],
    ['a pharmacy’s appointment', [flow(FlowType.ONEDOC_PHARMACY_CREATE), left], ['pharmacyAppointment']],
    ['a vaccination without a flow', [pharmacyLeft], []],
    ['a booking that nobody asks about', [flow(FlowType.GOSCHEDULE_DOCTOR_CREATE), left], []],
  ])('asks why somebody gave up %s', async (_, actions, expected) => {
    const { ids, tell } = setUp();
    tell(...actions);
    await pass(1000);
    expect(ids()).toEqual(expected);
  });

  it.each([
    [FlowType.ONEDOC_PHARMACY_CREATE, 'PharmacyAppointmentBooking'],
    [FlowType.GOSCHEDULE_DOCTOR_CREATE, 'DoctorAppointmentBooking'],
    [FlowType.ONEDOC_DOCTOR_UPDATE, undefined],
  ])('a flow of type %s that was completed counts as %s', (flowType, serviceKey) => {
    const { log, tell } = setUp();
    tell(flow(flowType), FlowEngineActions.successPageEntered());
    expect(Object.keys(log())[0]).toBe(serviceKey);
  });

  it('asks no more when somebody wants that, and loses no such wish', async () => {
    const { answer, ids, lastSheet, tell } = setUp();
    const refused = () =>
      TestBed.inject(HttpTestingController)
        .match(({ method, url }) => method === 'PATCH' && url.endsWith('/personalisation'))
        .map((request) => {
          request.flush(request.request.body);
          return request.request.body as unknown;
        });
    tell(TelemedicineActions.bookingAborted());
    await pass(1000);
    expect(lastSheet()).toEqual({
      title: feedback.title,
      text: feedback.telemedicine.text,
      reasons: Object.values(feedback.telemedicine.reason),
      doNotAskAgainText: feedback.doNotAskAgain,
    });
    answer({ doNotShowAgain: true });
    tell(widgetLeft);
    await pass(1000);
    answer({ doNotShowAgain: true });
    expect(refused()).toEqual([{ doNotAskForTelemedicineFeedback: true }]);
    expect(refused()).toEqual([{ doNotAskForDoctorAppointmentBookingFeedback: true }]);

    tell(widgetLeft);
    await pass(1000);
    expect(ids()).toEqual(['telemedicine', 'doctorAppointment']);
  });
});
