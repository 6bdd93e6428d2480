import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { environment } from '@vylo/core/settings/environment';
import {
  addToRedirectList,
  go,
  goHomeOrToPendingRedirects,
  inAppBrowserOpen,
} from '@vylo/core/store/core.actions';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import { selectKycTransaction } from '@vylo/profile/public/profile.selectors';
import type { KycTransaction } from '@vylo/profile/public/user-profile';
import { of } from 'rxjs';
import { loggedIn, setUpApp } from '../../../testing/app';
import { KycModule } from './kyc.module';

const address = `${environment.apiUrl}profile/kyc`;
const failed: KycTransaction = { status: 'ERROR', transactionCode: 'old' };

function setUp(isPreviewMode = false) {
  const openForResult = vi.fn();
  const { store } = setUpApp(
    [importProvidersFrom(KycModule), { provide: ModalService, useValue: { openForResult } }],
    { isPreviewMode, cachedUserData: { language: 'it', basicInsurance: null, pxlTransaction: failed } },
  );
  store.dispatch(loggedIn);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  return { store, seen, openForResult, backend: TestBed.inject(HttpTestingController) };
}

describe('identity check', () => {
  it('opens the provider’s page, and asks for the result when that closes', () => {
    const { store, seen, backend } = setUp();
    const redirectUrl = { path: ['/dossier'], query: { startAccessCheck: 'Dossier.upload' } };
    store.dispatch(KycActions.kycFromRecoFlowStarted({ redirectUrl }));
    const started: KycTransaction = { status: 'UNVERIFIED', transactionCode: 'new' };
    backend.expectOne({ method: 'POST', url: `${address}/ident/transaction` }).flush(started);
    expect(seen).toContainEqual(
      addToRedirectList({ routes: [{ key: 'startAccessCheck', route: redirectUrl }], start: true }),
    );
    expect(seen).toContainEqual(inAppBrowserOpen({ url: `${environment.pixel.host}?tc=new&lang=it` }));
    expect(store.selectSignal(selectKycTransaction)()).toEqual(started);

    TestBed.inject(InAppBrowserService).browserFinishedSubject$.next({ duration: 60 });
    backend.expectOne(`${address}/transaction`).flush({ ...started, status: 'VERIFIED' });
    expect(store.selectSignal(selectKycTransaction)()?.status).toBe('VERIFIED');
  });

  it('has no result for guests', () => {
    const { store, backend } = setUp(true);
    store.dispatch(KycActions.checkKycTransaction());
    backend.verify();
  });

  it.each([
    [{ checkProfile: true }, go({ path: ['/auth/profile/data'] })],
    [undefined, goHomeOrToPendingRedirects()],
  ])('that failed goes on by the answer %o', (data, next) => {
    const { store, seen, openForResult } = setUp();
    openForResult.mockReturnValue(of({ data }));
    store.dispatch(KycActions.verificationFailed({ transaction: failed }));
    expect(seen.at(-1)).toEqual(next);
  });
});
