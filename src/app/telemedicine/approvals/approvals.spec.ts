import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { Router, provideRouter } from '@angular/router';
import { provideRouterStore } from '@ngrx/router-store';
import { ScannedActionsSubject } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { ASK_AGAIN_AFTER } from '@vylo/core/request/ask-again';
import { appResumed, notifyError } from '@vylo/core/store/core.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import { TEXTS, loggedIn, servicesOffered, setUpApp } from '../../../testing/app';
import { openPages } from '../../../testing/pages';
import type { AppointmentApproval } from '../public/appointment-approval';
import {
  AppointmentApprovalActions,
  AppointmentApprovalScheduleActions,
} from '../public/appointment-approval.actions';
import type { ApprovalSpecialty } from '../public/approval-speciality';
import { AppointmentApprovalModule } from './appointment-approval.module';
import { AppointmentApprovalOverviewPage } from './overview.page';
import { ApprovalReportPage } from './report.page';

const { appointmentApproval: words, common } = TEXTS;
const ROOT = '/appointment-approval';
const gynaecology = { code: 'R010400', name: 'Gynäkologie und Geburtshilfe' };
const psychiatry = { code: 'R011000', name: 'Psychiatrie und Psychotherapie' };

const approval = (id: string, differences: Partial<AppointmentApproval> = {}): AppointmentApproval => ({
  id,
  startDate: '2026-05-01',
  endDate: '2026-05-10',
  emergency: false,
  referral: true,
  extension: false,
  zsr: 'R011000',
  ...differences,
});

async function visit({ kuravo = true } = {}) {
  vi.useFakeTimers({
    toFake: ['Date', 'setInterval', 'clearInterval'],
    now: new Date('2026-05-10T10:00:00Z'),
  });
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    provideRouter([
      { path: 'appointment-approval', loadChildren: () => AppointmentApprovalModule },
      { path: 'page/home', children: [] },
    ]),
    provideRouterStore(),
  ]);
  store.dispatch(loggedIn);
  const basicInsurance = { insurerId: '1580', productId: '12' };
  store.dispatch(
    ProfileActions.profileFromCacheLoaded({
      userProfile: { userId: 'petra', language: 'de', basicInsurance, dataManagement: { kuravo } },
    }),
  );
  store.dispatch(servicesOffered('APPOINTMENT_APPROVAL'));
  const pages = await openPages();
  const backend = TestBed.inject(HttpTestingController);
  return {
    store,
    ...pages,
    open: async (path: string) => {
      await pages.harness.navigateByUrl(`${ROOT}/${path}`);
      return TestBed.inject(Router).url;
    },
    requests: (method: string) => backend.match((request) => request.method === method),
  };
}

afterEach(() => vi.useRealTimers());

describe('a referral', () => {
  async function openReport() {
    const app = await visit();
    const enter = async () => {
      const page = await app.harness.navigateByUrl(`${ROOT}/referral-select-referral`, ApprovalReportPage);
      page.ionViewWillEnter();
      await app.settle();
    };
    await enter();
    const picker = () =>
      app.harness.fixture.debugElement.query(By.directive(TypeaheadComponent))
        .componentInstance as TypeaheadComponent<ApprovalSpecialty>;
    const choose = async (speciality: ApprovalSpecialty | null) => {
      if (speciality) picker().onSelectItem(speciality);
      else picker().resetControl();
      await app.settle();
    };
    return { ...app, enter, choose };
  }
  const { confirm } = words.referral;

  it('names only what its own page shows', async () => {
    const { button, choose, enter, open, page, requests, store, tap } = await openReport();
    await choose(psychiatry);
    await choose(null);
    expect(button(confirm)?.disabled).toBe(true);
    await open('overview');
    store.dispatch(
      AppointmentApprovalScheduleActions.emergencySpecialitySelected({ speciality: gynaecology }),
    );
    await enter();
    expect(button(confirm)?.disabled).toBe(true);
    expect(page().textContent).toContain('10.05.2026 – 08.08.2026');
    await choose(psychiatry);
    await tap(confirm);
    expect(requests('POST').map(({ request }) => request.body as unknown)).toEqual([
      {
        startDateTime: '2026-05-10T00:00:00.000Z',
        zsr: 'R011000',
        emergency: false,
        extension: false,
        referral: true,
      },
    ]);
  });

  it('is sent again only after it failed', async () => {
    const { button, choose, enter, open, page, requests, settle, tap } = await openReport();
    await choose(psychiatry);
    button(confirm)?.click();
    button(confirm)?.click();
    const [sending, ...others] = requests('POST');
    expect(others).toEqual([]);
    await open('referral-result');
    expect(page().textContent).toContain(words.common.loading);
    sending?.flush('', { status: 500, statusText: 'Broken' });
    requests('GET')
      .at(-1)
      ?.flush({
        appointmentApprovals: [
          approval('earlier'),
          approval('other', { startDate: '2026-05-10', zsr: '' }),
          approval('emergency', { startDate: '2026-05-10', emergency: true }),
        ],
      });
    await settle();
    const call = vi.spyOn(window, 'open').mockReturnValue(null);
    await tap(common.actions.callKuravo);
    expect(call).toHaveBeenCalledWith(`tel:${environment.hotlines.kuravo}`, '_blank', 'noopener');
    await tap(common.actions.retry);
    // The report arrives, and its answer does not.
    requests('POST')[0]?.error(new ProgressEvent('error'));
    const created = approval('new', { specialityId: '1017', startDate: '2026-05-10' });
    requests('GET')
      .at(-1)
      ?.flush({ appointmentApprovals: [created] });
    await settle();
    expect(page().textContent).toContain(words.referral.success.title);
    expect(button(TEXTS.doctor.search.myDoctors.find)).toBeDefined();
    await enter();
    expect(button(confirm)?.disabled).toBe(true);
  });

  it('is never sent again as an emergency, nor with what was chosen since', async () => {
    const { button, choose, enter, open, requests, settle, tap } = await openReport();
    await choose(psychiatry);
    await tap(confirm);
    requests('POST')[0]?.flush('', { status: 500, statusText: 'Broken' });
    requests('GET').at(-1)?.flush({});
    await open('emergency-result');
    expect(button(common.actions.retry)).toBeUndefined();
    await open('referral-result');
    expect(button(common.actions.retry)).toBeDefined();
    await enter();
    await choose(gynaecology);
    await open('referral-result');
    await settle();
    expect(button(common.actions.retry)).toBeUndefined();
  });

  it('that failed is told to whoever did not wait for it', async () => {
    const { choose, open, requests, settle, tap } = await openReport();
    const told: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    await choose(psychiatry);
    await tap(confirm);
    await open('referral-result');
    requests('POST')[0]?.flush('', { status: 500, statusText: 'Broken' });
    requests('GET').at(-1)?.flush({});
    const message = notifyError({ message: words.error.body });
    expect(told).not.toContainEqual(message);
    await settle();
    await tap(common.actions.retry);
    await open('overview');
    requests('POST')[0]?.flush('', { status: 500, statusText: 'Broken' });
    requests('GET').at(-1)?.flush({});
    expect(told).toContainEqual(message);
  });
});

it.each([
  ['that was made, though its answer got lost', true, words.extension.success.title],
  ['that was not made', false, words.error.title],
])('tells of an extension %s', async (_name, extension, title) => {
  const { open, page, requests, settle, store } = await visit();
  await open('overview');
  store.dispatch(
    AppointmentApprovalActions.extendAppointmentModalOpened({ appointmentApproval: approval('a') }),
  );
  store.dispatch(AppointmentApprovalActions.extendAppointmentModalClicked());
  await open('extend-appointment-result');
  requests('PUT')[0]?.error(new ProgressEvent('error'));
  requests('GET')
    .at(-1)
    ?.flush({ appointmentApprovals: [approval('a', { extension })] });
  await settle();
  expect(page().textContent).toContain(title);
});

describe('the overview', () => {
  async function openOverview() {
    const app = await visit();
    const page = await app.harness.navigateByUrl(`${ROOT}/overview`, AppointmentApprovalOverviewPage);
    const answer = async (...appointmentApprovals: AppointmentApproval[]) => {
      const isEmpty = appointmentApprovals.length === 0;
      app.requests('GET')[0]?.flush({ appointmentApprovals: isEmpty ? null : appointmentApprovals });
      await app.settle();
    };
    const cards = () => [...app.page().querySelectorAll('vylo-appointment-approval-card')];
    return { ...app, component: page, answer, cards };
  }

  it('tells on each visit which approvals still hold', async () => {
    const { answer, cards, component, page, settle } = await openOverview();
    await answer(approval('today'), approval('later', { endDate: '2026-05-11T21:00:00.000Z' }));
    expect(cards()).toHaveLength(2);
    vi.setSystemTime(new Date('2026-05-10T22:00:00Z'));
    component.ionViewWillEnter();
    await settle();
    expect(cards()).toHaveLength(1);
    expect(page().textContent).toContain(words.overview.reportsAndEmergencies.title);
  });

  it('tells who comes back what holds now, with or without an answer', async () => {
    const { answer, cards, requests, settle, store } = await openOverview();
    await answer(approval('today'), approval('tomorrow', { endDate: '2026-05-11' }));
    vi.setSystemTime(new Date('2026-05-10T22:00:00Z'));
    store.dispatch(appResumed());
    await settle();
    expect(cards()).toHaveLength(1);
    requests('GET')[0]?.flush({ appointmentApprovals: [], error: 'SYNC' });
    await settle();
    expect(cards()).toHaveLength(1);
    store.dispatch(appResumed());
    requests('GET')[0]?.error(new ProgressEvent('error'));
    await settle();
    expect(cards()).toHaveLength(1);
    vi.advanceTimersByTime(ASK_AGAIN_AFTER);
    await answer(approval('tomorrow', { endDate: '2026-05-11' }), approval('new', { endDate: '2026-06-10' }));
    expect(cards()).toHaveLength(2);
  });

  it('says that there are none', async () => {
    const { answer, page } = await openOverview();
    await answer();
    expect(page().textContent).toContain(words.overview.approvedAppointments.noTimeframes.title);
  });

  it('says that the list is missing, and still lets an emergency be reported', async () => {
    const { answer, cards, page, requests, settle, tap } = await openOverview();
    requests('GET')[0]?.flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page().textContent).toContain(common.error.dataLoadingError);
    expect(page().textContent).not.toContain(words.overview.approvedAppointments.noTimeframes.title);
    expect(page().textContent).toContain(words.emergency.title);
    await tap(common.actions.retry);
    await answer(approval('a'));
    expect(cards()).toHaveLength(1);
  });

  it.each([
    [{}, 'a speciality that can be searched for', 1],
    [{ specialityId: undefined, zsr: 'R030000' }, 'one that cannot', 0],
    [{ specialityId: undefined, doctor: { id: 'frei', name: 'Dr. Frei' } }, 'a doctor', 1],
  ])('lets a card with %o lead to %s', async (differences, _name, count) => {
    const { answer, cards } = await openOverview();
    await answer(approval('a', { specialityId: '1017', ...differences }));
    expect(cards()[0]?.querySelectorAll('vylo-card > button')).toHaveLength(count);
  });
});

it('lets Kuravo know of nobody who has not agreed', async () => {
  const { button, open } = await visit({ kuravo: false });
  await open('consent');
  expect(button(common.actions.continue)?.disabled).toBe(true);
});

it('extends the approval that was asked about last', async () => {
  const { open, requests, store } = await visit();
  await open('overview');
  for (const id of ['knee', 'back'])
    store.dispatch(
      AppointmentApprovalActions.extendAppointmentModalOpened({ appointmentApproval: approval(id) }),
    );
  store.dispatch(AppointmentApprovalActions.extendAppointmentModalClicked());
  expect(requests('PUT').map(({ request }) => request.url.split('/').at(-1))).toEqual(['back']);
});

it.each([
  [false, 'overview', 'start'],
  [true, 'sync-error', 'sync-error'],
  [true, 'emergency-select-referral', 'emergency-select-date'],
])('with consent %s, %s leads to %s', async (kuravo, wanted, shown) => {
  const { open } = await visit({ kuravo });
  expect(await open(wanted)).toBe(`${ROOT}/${shown}`);
});
