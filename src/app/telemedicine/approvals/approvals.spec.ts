import { ASK_AGAIN_AFTER } from '@vylo/core/request/ask-again';
import { appResumed } from '@vylo/core/store/core.actions';
import { TEXTS } from '../../../testing/app';
import { approval, visitApprovals } from '../../../testing/approvals';
import { isDisabled } from '../../../testing/buttons';
import type { AppointmentApproval } from '../public/appointment-approval';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';
import { AppointmentApprovalOverviewPage } from './overview.page';

const { appointmentApproval: words, common } = TEXTS;
const ROOT = '/appointment-approval';

it('tells how long a check-up after an emergency is covered', async () => {
  const { open, page, store } = await visitApprovals();
  await open('overview');
  store.dispatch(AppointmentApprovalActions.createEmergencyAppointmentClicked());
  const appointment = approval('a', { emergency: true, referral: false, endDate: '2026-05-31' });
  store.dispatch(AppointmentApprovalActions.createEmergencyAppointmentSucceeded({ appointment }));
  await open('emergency-result');
  expect(page().textContent).toContain('nach dem 31.05.2026 oder in einem anderen Fachgebiet');
});

it.each([
  ['that was made, though its answer got lost', true, words.extension.success.title],
  ['that was not made', false, words.error.title],
])('tells of an extension %s', async (_name, extension, title) => {
  const { open, page, requests, settle, store } = await visitApprovals();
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
    const app = await visitApprovals();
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
  const { button, open } = await visitApprovals({ kuravo: false });
  await open('consent');
  expect(isDisabled(button(common.actions.continue))).toBe(true);
});

it('shows no approvals of a former insurer, though a link leads there', async () => {
  const { open } = await visitApprovals({ insurerId: '1560' });
  expect(await open('overview')).toBe('/page/home');
});

it('extends the approval that was asked about last', async () => {
  const { open, requests, store } = await visitApprovals();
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
  const { open } = await visitApprovals({ kuravo });
  expect(await open(wanted)).toBe(`${ROOT}/${shown}`);
});
