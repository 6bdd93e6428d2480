import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { ScannedActionsSubject } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { notifyError } from '@vylo/core/store/core.actions';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import { TEXTS } from '../../../testing/app';
import { approval, visitApprovals } from '../../../testing/approvals';
import { isDisabled } from '../../../testing/buttons';
import {
  AppointmentApprovalActions,
  AppointmentApprovalScheduleActions,
} from '../public/appointment-approval.actions';
import { selectAppointmentApprovals, selectReportOf } from '../public/appointment-approval.store';
import type { ApprovalSpecialty } from '../public/approval-speciality';
import { ApprovalReportPage } from './report.page';

const { appointmentApproval: words, common } = TEXTS;
const gynaecology = { code: 'R010400', name: 'Gynäkologie und Geburtshilfe' };
const psychiatry = { code: 'R011000', name: 'Psychiatrie und Psychotherapie' };

describe('a referral', () => {
  async function openReport() {
    const app = await visitApprovals();
    const enter = async () => {
      const page = await app.harness.navigateByUrl(
        '/appointment-approval/referral-select-referral',
        ApprovalReportPage,
      );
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
    const { button, choose, enter, open, page, requests, store, tap, tellReported } = await openReport();
    await choose(psychiatry);
    await choose(null);
    expect(isDisabled(button(confirm))).toBe(true);
    await open('overview');
    store.dispatch(
      AppointmentApprovalScheduleActions.emergencySpecialitySelected({ speciality: gynaecology }),
    );
    await enter();
    expect(isDisabled(button(confirm))).toBe(true);
    expect(page().textContent).toContain('10.05.2026 – 08.08.2026');
    await choose(psychiatry);
    await tap(confirm);
    tellReported([]);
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
    const { button, choose, enter, open, page, requests, settle, tap, tellReported } = await openReport();
    await choose(psychiatry);
    button(confirm)?.click();
    button(confirm)?.click();
    tellReported([]);
    const [sending, ...others] = requests('POST');
    expect(others).toEqual([]);
    await open('referral-result');
    expect(page().textContent).toContain(words.common.loading);
    sending?.flush('', { status: 500, statusText: 'Broken' });
    tellReported([
      approval('earlier'),
      approval('other', { startDate: '2026-05-10', zsr: '' }),
      approval('emergency', { startDate: '2026-05-10', emergency: true }),
    ]);
    await settle();
    const call = vi.spyOn(window, 'open').mockReturnValue(null);
    await tap(`${common.actions.callKuravo} ${formatPhoneNumber(environment.hotlines.kuravo)}`);
    expect(call).toHaveBeenCalledWith(`tel:${environment.hotlines.kuravo}`, '_self', 'noopener');
    await tap(common.actions.retry);
    tellReported([]);
    // The report arrives, and its answer does not.
    requests('POST')[0]?.error(new ProgressEvent('error'));
    tellReported([approval('new', { specialityId: '1017', startDate: '2026-05-10' })]);
    await settle();
    expect(page().textContent).toContain(words.referral.success.title);
    expect(button(TEXTS.doctor.search.myDoctors.find)).toBeDefined();
    await enter();
    expect(isDisabled(button(confirm))).toBe(true);
  });

  it('goes out soon, however long the list takes that could tell of an earlier try', async () => {
    const { choose, requests, tap } = await openReport();
    await choose(psychiatry);
    await tap(confirm);
    expect(requests('POST')).toHaveLength(0);
    vi.advanceTimersByTime(4000);
    expect(requests('POST')).toHaveLength(1);
  });

  it.each([
    ['has arrived', [approval('reported', { startDate: '2026-05-09T22:00:00.000Z' })], 0],
    [
      'only Kuravo’s own approval looks like',
      [approval('own', { startDate: '2026-05-10', referral: false })],
      1,
    ],
    ['may have arrived, which nobody can find out', undefined, 1],
  ])('that %s is sent again so many times', async (_name, known, count) => {
    const { choose, open, requests, settle, store, tap, tellReported } = await openReport();
    await choose(psychiatry);
    await tap(confirm);
    tellReported([]);
    requests('POST')[0]?.error(new ProgressEvent('error'));
    tellReported();
    await open('referral-result');
    // The overview may have been loaded since.
    const appointmentApprovals = known ?? [];
    store.dispatch(AppointmentApprovalActions.loadAppointmentApprovalSuccess({ appointmentApprovals }));
    await tap(common.actions.retry);
    tellReported(known);
    const sent = requests('POST');
    expect(sent).toHaveLength(count);
    sent[0]?.flush(approval('new'));
    await settle();
    expect(store.selectSignal(selectReportOf('referral'))().success).toBe(true);
    expect(store.selectSignal(selectAppointmentApprovals)().data).toHaveLength((known ?? []).length + count);
  });

  it('is never sent again as an emergency, nor with what was chosen since', async () => {
    const { button, choose, enter, open, requests, settle, tap, tellReported } = await openReport();
    await choose(psychiatry);
    await tap(confirm);
    tellReported([]);
    requests('POST')[0]?.flush('', { status: 500, statusText: 'Broken' });
    tellReported([]);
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
    const { choose, open, requests, settle, tap, tellReported } = await openReport();
    const told: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    await choose(psychiatry);
    await tap(confirm);
    await open('referral-result');
    tellReported([]);
    requests('POST')[0]?.flush('', { status: 500, statusText: 'Broken' });
    tellReported([]);
    const message = notifyError({ message: words.error.body });
    expect(told).not.toContainEqual(message);
    await settle();
    await tap(common.actions.retry);
    tellReported([]);
    await open('overview');
    requests('POST')[0]?.flush('', { status: 500, statusText: 'Broken' });
    tellReported([]);
    expect(told).toContainEqual(message);
  });
});
