import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { KycStatus } from '@vylo/profile/public/user-profile';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { KycComponent } from './kyc.component';

const { KYC, PERSONAL_DETAILS, START_SCREEN } = VyloPlusActionType;
const { ERROR, PENDING, UNVERIFIED, VERIFIED } = KycStatus;
const { start, close } = TEXTS.common.actions;

function open(vyloPlusActions: VyloPlusActionType[], status?: KycStatus) {
  const relay = new VyloPlusService({ vyloPlusActions, serviceFeature: 'Dossier.upload' });
  const finished: unknown[] = [];
  relay.actionFinished$.subscribe((result) => finished.push(result));
  const { store } = setUpApp([{ provide: VyloPlusService, useValue: relay }], {
    cachedUserData: { language: 'de', basicInsurance: null, pxlTransaction: status && { status } },
  });
  const started: unknown[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(KycActions.kycFromRecoFlowStarted))
    .subscribe(({ redirectUrl }) => started.push(redirectUrl));
  const fixture = TestBed.createComponent(KycComponent);
  fixture.detectChanges();
  const page = fixture.nativeElement as HTMLElement;
  return { button: page.querySelector('button'), finished, page, relay, started, store };
}

describe('identity check', () => {
  it.each([
    { actions: [START_SCREEN, KYC], status: undefined, outcome: 'starts' },
    { actions: [START_SCREEN, KYC], status: ERROR, outcome: 'starts' },
    { actions: [START_SCREEN, KYC], status: VERIFIED, outcome: 'is over' },
    { actions: [START_SCREEN, KYC], status: PENDING, outcome: close },
    { actions: [PERSONAL_DETAILS, KYC], status: UNVERIFIED, outcome: start },
    { actions: [KYC], status: VERIFIED, outcome: 'is over' },
  ])('$outcome for $status in $actions', ({ actions, status, outcome }) => {
    const { button, finished, started } = open(actions, status);
    expect(started).toHaveLength(outcome === 'starts' ? 1 : 0);
    if (outcome === 'starts') expect(finished).toEqual([{ dismiss: true }]);
    else if (outcome === 'is over') expect(finished).toEqual([{}]);
    else expect(button?.ariaLabel).toBe(outcome);
  });

  it('starts once, however often somebody taps, and leads back to what was wanted', () => {
    const { button, finished, page, relay, started, store } = open([PERSONAL_DETAILS, KYC], UNVERIFIED);
    expect(page.querySelector('h2')?.textContent).toContain(TEXTS.vyloPlus.start.lastActionSubtitle);
    button?.click();
    relay.headerConfig().nextButton?.onClick();
    store.dispatch(KycActions.startTransactionSucceeded({ transaction: { status: UNVERIFIED } }));
    expect(started).toEqual([{ path: ['/'], query: { startAccessCheck: 'Dossier.upload' } }]);
    expect(finished).toEqual([{ dismiss: true }]);
  });
});
