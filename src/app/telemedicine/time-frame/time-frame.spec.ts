import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { provideRouterStore } from '@ngrx/router-store';
import { logger } from '@vylo/core/logger/logger';
import { go, resetApp } from '@vylo/core/store/core.actions';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { DoctorSelectorComponent } from '@vylo/doctors/widgets/doctor-selector.component';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectProfileRequestState } from '@vylo/profile/public/profile.store';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { selectResultOf } from '@vylo/symptomchecker/public/symptomchecker.store';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { doctor } from '../../../testing/health-providers';
import { openPages } from '../../../testing/pages';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { TimeFrameEmergencySelectDatePage } from './emergency-select-date.page';
import { TimeFrameReferralResultPage } from './referral-result.page';
import { TimeFrameReferralSelectReferralPage } from './referral-select-referral.page';
import { TessanTimeFrameModule } from './tessan-time-frame.module';

const { common, emergency, referral } = TEXTS.tessanTimeFrame;
const { actions, error } = TEXTS.common;
const report = emergency.selectDate.title;
const unanswered = TessanTimeFrameActions.createEmergencyTimeFrameFailed({
  assessmentId: 'own',
  reason: 'noAnswer',
});
const anna = { userId: 'anna', firstName: 'Anna', lastName: 'Frei', birthdate: '1990-05-12' };

async function visit() {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    provideRouter([
      { path: 'tessan-time-frame', loadChildren: () => TessanTimeFrameModule },
      { path: 'page/home', children: [] },
    ]),
    provideRouterStore(),
  ]);
  store.dispatch(loggedIn);
  store.dispatch(
    ProfileActions.profileFromCacheLoaded({
      userProfile: { ...anna, language: 'de', basicInsurance: { insurerId: '8', modelId: '5' } },
    }),
  );
  const pages = await openPages();
  const backend = TestBed.inject(HttpTestingController);
  return {
    store,
    ...pages,
    request: (end: string) => backend.expectOne(({ url }) => url.endsWith(end)),
  };
}

describe('reporting an emergency', () => {
  beforeEach(() => vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 12, 0, 30) }));
  afterEach(() => vi.useRealTimers());

  const assessment = (id: string, createDate: Date, timeFrameStatus = 'eligible') => ({
    id,
    token: 'token',
    createDate: createDate.toISOString(),
    extensions: { timeFrameStatus },
  });
  async function open() {
    const app = await visit();
    const url = '/tessan-time-frame/emergency-select-date/own';
    const component = await app.harness.navigateByUrl(url, TimeFrameEmergencySelectDatePage);
    component.ionViewWillEnter();
    await app.settle();
    const days = () =>
      [...app.page().querySelectorAll<HTMLButtonElement>('vylo-date-selector button:enabled')].map((day) =>
        Number(/\d+/.exec(day.textContent)?.[0]),
      );
    return { ...app, days };
  }

  it.each([
    ['today', new Date(2026, 4, 12, 0, 10), [12]],
    ['late in the evening three days ago', new Date(2026, 4, 9, 23, 50), [12, 11, 10, 9]],
    ['long ago', new Date(2026, 3, 20), [12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2]],
  ])('offers the days since a symptom check that was done %s', async (_when, createDate, expected) => {
    const { days, request, settle } = await open();
    request('/assessments/own').flush(assessment('own', createDate));
    await settle();
    expect(days()).toEqual(expected);
  });

  it.each([
    ['the chosen day', (sending: TestRequest) => sending.flush({ openUntil: '2026-06-10T00:00:00.000Z' })],
    ['it, though its answer got lost', (sending: TestRequest) => sending.error(new ProgressEvent('error'))],
  ])('sends %s, and the result knows of it', async (_name, answer) => {
    const { button, page, request, settle, store, tap } = await open();
    request('/assessments/own').flush(assessment('own', new Date(2026, 4, 10)));
    await settle();
    page().querySelector<HTMLInputElement>('vylo-legal-agreement input')?.click();
    await settle();
    // No day is chosen for the user.
    expect(isDisabled(button(report))).toBe(true);
    page().querySelectorAll<HTMLElement>('vylo-date-selector button')[1]?.click();
    await settle();
    await tap(report);
    expect(isDisabled(button(report))).toBe(true);
    const sending = request('/timeframes');
    expect(sending.request.body).toEqual({
      assessmentId: 'own',
      type: 'EMERGENCY',
      startDateTime: '2026-05-11T00:00:00.000Z',
    });
    answer(sending);
    request('/assessments/own').flush(assessment('own', new Date(2026, 4, 10), 'booked'));
    await settle();
    expect(store.selectSignal(selectResultOf('own'))().data?.extensions?.timeFrameStatus).toBe('booked');
    expect(page().textContent).toContain(common.closed);
  });

  it('leaves the result of the symptom check to who has lost the connection', async () => {
    const { request, store } = await open();
    request('/assessments/own').flush(assessment('own', new Date()));
    store.dispatch(unanswered);
    request('/assessments/own').error(new ProgressEvent('error'));
    expect(store.selectSignal(selectResultOf('own'))()).toMatchObject({ success: true, data: { id: 'own' } });
  });

  it.each([
    ['who heard nothing', 'noAnswer', 'booked'],
    ['nobody who heard a no', 'refused', 'eligible'],
  ] as const)('asks again when the result is opened by %s', async (_name, reason, status) => {
    const { request, store } = await open();
    request('/assessments/own').flush(assessment('own', new Date()));
    store.dispatch(TessanTimeFrameActions.createEmergencyTimeFrameFailed({ assessmentId: 'own', reason }));
    request('/assessments/own').error(new ProgressEvent('error'));
    store.dispatch(SymptomcheckerActions.symptomcheckerResultPageEntered({ assessmentId: 'own' }));
    for (const asked of TestBed.inject(HttpTestingController).match(({ url }) => url.endsWith('/own')))
      asked.flush(assessment('own', new Date(), 'booked'));
    expect(store.selectSignal(selectResultOf('own'))().data?.extensions?.timeFrameStatus).toBe(status);
  });

  it('asks nothing more for who has logged out meanwhile', async () => {
    const { request, store } = await open();
    request('/assessments/own').flush(assessment('own', new Date()));
    store.dispatch(resetApp({ isFullReset: false }));
    store.dispatch(unanswered);
    TestBed.inject(HttpTestingController).expectNone(({ url }) => url.endsWith('/assessments/own'));
  });

  it('waits for the symptom check of its address', async () => {
    const { button, days, page, request, settle, store } = await open();
    request('/assessments/own').flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page().textContent).toContain(error.dataLoadingError);
    store.dispatch(
      SymptomcheckerActions.getAssessmentDetailSucceeded({
        assessment: assessment('child', new Date()) as never,
      }),
    );
    await settle();
    expect(days()).toEqual([]);
    expect(isDisabled(button(report))).toBe(true);
  });
});

it.each([
  ['emergency-select-date', 'her own', anna.birthdate, false],
  ['emergency-select-date', 'her daughter’s', '2019-03-08', true],
  ['referral-select-referral', 'her own', anna.birthdate, false],
  ['referral-select-referral', 'her daughter’s', '2019-03-08', true],
])('%s: with %s symptom check', async (path, _whose, birthDate, isClosed) => {
  const { harness, page, settle, store } = await visit();
  await harness.navigateByUrl(`/tessan-time-frame/${path}/own`);
  const assessment = { id: 'own', createDate: '2026-05-10', patientName: 'Anna Frei', birthDate } as never;
  store.dispatch(SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment }));
  await settle();
  expect(page().textContent.includes(common.closed)).toBe(isClosed);
});

it('tells the insurer of a doctor only after a yes', async () => {
  const { button, harness, page, request, settle } = await visit();
  const url = '/tessan-time-frame/referral-select-referral/own';
  (await harness.navigateByUrl(url, TimeFrameReferralSelectReferralPage)).ionViewWillEnter();
  request('/assessments/own').flush({ id: 'own', token: 'token', createDate: '2026-05-10' });
  await settle();
  const selector = harness.fixture.debugElement.query(By.directive(DoctorSelectorComponent));
  (selector.componentInstance as DoctorSelectorComponent).selectedItem.set(doctor('regula'));
  await settle();
  const { confirm } = referral.selectReferral;
  expect(isDisabled(button(confirm))).toBe(true);
  page().querySelector<HTMLInputElement>('vylo-legal-agreement input')?.click();
  await settle();
  expect(isDisabled(button(confirm))).toBe(false);
});

it('is nothing for those who have left the insurer since the symptom check', async () => {
  const { harness, page, settle, store } = await visit();
  await harness.navigateByUrl('/tessan-time-frame/referral-select-referral/own');
  expect(page().textContent).not.toContain(common.closed);
  const userProfile = { ...anna, language: 'de', basicInsurance: { insurerId: '1560' } } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  await settle();
  expect(page().textContent).toContain(common.closed);
});

it('waits for the profile, and says when it does not come', async () => {
  const { harness, page, settle, store, tap } = await visit();
  store.dispatch(
    ProfileActions.profileFromCacheLoaded({ userProfile: { language: 'de', basicInsurance: null } }),
  );
  await harness.navigateByUrl('/tessan-time-frame/referral-select-referral/own');
  expect(page().textContent).not.toContain(common.closed);
  store.dispatch(ProfileActions.loadUserProfileFailed());
  await settle();
  expect(page().textContent).toContain(error.dataLoadingError);
  await tap(actions.retry);
  expect(store.selectSignal(selectProfileRequestState)().loading).toBe(true);
});

describe('what became of a time frame', () => {
  const regula = (details: Partial<HealthProvider> = {}, phone?: string) => ({
    ...doctor('regula', { practitioner: { name: 'Dr. <i>Regula</i>' }, organization: { phone } }),
    ...details,
  });
  async function open(chosen: HealthProvider, status = 201) {
    const app = await visit();
    await app.harness.navigateByUrl('/tessan-time-frame/referral-select-referral/own');
    const seen: string[] = [];
    TestBed.inject(Actions)
      .pipe(ofType(DoctorPageActions.addFavoriteDoctor, DoctorPageActions.bookAppointmentClicked, go))
      .subscribe(({ type }) => seen.push(type));
    app.store.dispatch(TessanTimeFrameActions.referralSelectReferralPageEntered({ assessmentId: 'own' }));
    app.store.dispatch(TessanTimeFrameActions.createReferralTimeFrame({ doctor: chosen }));
    await app.harness.navigateByUrl('/tessan-time-frame/referral-result', TimeFrameReferralResultPage);
    expect(app.page().textContent).toContain(common.loading);
    const sending = app.request('/timeframes');
    expect(sending.request.body).toEqual({ assessmentId: 'own', type: 'REFERRAL', doctorId: 'regula' });
    sending.flush({ openUntil: '2026-06-10T22:30:00.000Z' }, { status, statusText: `${status}` });
    await app.settle();
    seen.length = 0;
    return { ...app, seen };
  }

  it('names the doctor and the last day, and books with whoever can be booked', async () => {
    const bookable = { appointmentBooking: { medicosearch: { practicePermanentId: 'x' } } };
    const { page, seen, tap } = await open(regula({ extensions: bookable as never }));
    expect(page().textContent).toContain('Dr. <i>Regula</i>');
    expect(page().textContent).toContain('11.06.2026');
    await tap(actions.bookAppointment);
    expect(seen).toEqual([
      DoctorPageActions.addFavoriteDoctor.type,
      DoctorPageActions.bookAppointmentClicked.type,
      go.type,
    ]);
  });

  it.each([
    ['with a number', '+41445550100', true],
    ['without a number', undefined, false],
  ])('offers the call only to a practice %s, and adds no favourite twice', async (_name, phone, canCall) => {
    const { button, page, seen, tap } = await open(regula({ favorite: true }, phone));
    expect(Boolean(button(common.callFamilyDoctor))).toBe(canCall);
    expect(page().querySelector('vylo-checkbox')).toBeNull();
    await tap(common.familyDoctorDetails);
    expect(seen).toEqual([go.type]);
  });

  it('does not begin with a symptom check that cannot be found', async () => {
    const { harness, page, request, settle } = await visit();
    const url = '/tessan-time-frame/referral-select-referral/own';
    const component = await harness.navigateByUrl(url, TimeFrameReferralSelectReferralPage);
    component.ionViewWillEnter();
    request('/assessments/own').flush('', { status: 404, statusText: 'Unknown' });
    await settle();
    expect(page().textContent).toContain(error.gone);
  });

  it.each([
    ['the insurer has not heard of it', 409, referral.error.title],
    ['nobody knows', 500, common.noAnswer.lead],
  ])('says that %s, until it is known that only the answer got lost', async (_name, status, text) => {
    const { button, page, settle, store } = await open(regula(), status);
    expect(page().textContent).toContain(text);
    expect(button(common.backToSymptomchecker)).toBeDefined();
    const assessment = { id: 'own', extensions: { timeFrameStatus: 'booked' } } as never;
    store.dispatch(SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment }));
    await settle();
    expect(page().textContent).toContain(referral.success.title);
    expect(page().textContent).toContain('Dr. <i>Regula</i>');
  });
});
