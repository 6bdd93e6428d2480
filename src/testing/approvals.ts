import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { provideRouterStore } from '@ngrx/router-store';
import { logger } from '@vylo/core/logger/logger';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { AppointmentApprovalModule } from '@vylo/telemedicine/approvals/appointment-approval.module';
import type { AppointmentApproval } from '@vylo/telemedicine/public/appointment-approval';
import { loggedIn, servicesOffered, setUpApp } from './app';
import { openPages } from './pages';

export const approval = (
  id: string,
  differences: Partial<AppointmentApproval> = {},
): AppointmentApproval => ({
  id,
  startDate: '2026-05-01',
  endDate: '2026-05-10',
  emergency: false,
  referral: true,
  extension: false,
  zsr: 'R011000',
  ...differences,
});

export async function visitApprovals({ kuravo = true, insurerId = '1580' } = {}) {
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
  const basicInsurance = { insurerId, productId: '12' };
  store.dispatch(
    ProfileActions.profileFromCacheLoaded({
      userProfile: { userId: 'petra', language: 'de', basicInsurance, dataManagement: { kuravo } },
    }),
  );
  store.dispatch(servicesOffered('APPOINTMENT_APPROVAL'));
  const pages = await openPages();
  const backend = TestBed.inject(HttpTestingController);
  const requests = (method: string) => backend.match((request) => request.method === method);
  return {
    store,
    ...pages,
    requests,
    /** What the list tells to whoever looks whether a report has arrived; nothing without a connection. */
    tellReported: (appointmentApprovals?: AppointmentApproval[]) => {
      const looking = requests('GET').at(-1);
      if (appointmentApprovals) looking?.flush({ appointmentApprovals });
      else looking?.error(new ProgressEvent('error'));
    },
    open: async (path: string) => {
      await pages.harness.navigateByUrl(`/appointment-approval/${path}`);
      return TestBed.inject(Router).url;
    },
  };
}
