import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import { closeLoadingSpinnerOverlay, openLoadingSpinnerOverlay } from '@vylo/core/store/core.actions';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import type { KycTransaction } from '@vylo/profile/public/user-profile';
import { TEXTS, setUpApp } from '../../../testing/app';
import { KycFinishedComponent } from './kyc-finished.component';

const { checkKycTransaction, checkKycTransactionSucceeded, verificationFailed } = KycActions;
const open: KycTransaction = { status: 'UNVERIFIED', transactionCode: 'code', firstName: 'Lukas' };

function setUp(pxlTransaction: KycTransaction | undefined) {
  const { store } = setUpApp([], {
    cachedUserData: { language: 'de', basicInsurance: null, pxlTransaction },
  });
  const seen: string[] = [];
  const failures: KycTransaction[] = [];
  TestBed.inject(Actions).subscribe((action) => {
    seen.push(action.type);
    if (action.type === verificationFailed.type)
      failures.push((action as ReturnType<typeof verificationFailed>).transaction);
  });
  const fixture = TestBed.createComponent(KycFinishedComponent);
  fixture.componentInstance.ionViewWillEnter();
  return { store, seen, failures, fixture };
}

describe('result of the identity check', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('is asked for every five seconds, for a minute', () => {
    const { seen, failures } = setUp(open);
    expect(seen).toEqual([openLoadingSpinnerOverlay.type]);
    vi.advanceTimersByTime(4999);
    expect(seen).toHaveLength(1);
    vi.advanceTimersByTime(60_000);
    expect(seen.slice(1)).toEqual(Array(12).fill(checkKycTransaction.type));
    vi.advanceTimersByTime(1);
    expect(failures).toEqual([{ ...open, status: 'ERROR', firstName: '', lastName: '', birthdate: '' }]);
    expect(seen.at(-1)).toBe(closeLoadingSpinnerOverlay.type);
    vi.advanceTimersByTime(60_000);
    expect(seen).toHaveLength(15);
  });

  it('ends the waiting, and the text follows it', () => {
    const { store, seen, fixture } = setUp(open);
    store.dispatch(checkKycTransactionSucceeded({ transaction: { ...open, status: 'PENDING' } }));
    expect(seen.at(-1)).toBe(closeLoadingSpinnerOverlay.type);
    fixture.detectChanges();
    expect((fixture.nativeElement as HTMLElement).textContent).toContain(TEXTS.auth.kyc.manualVerification);
  });

  it.each<[string, KycTransaction | undefined, string[]]>([
    ['unknown', undefined, [checkKycTransaction.type]],
    ['pending', { status: 'PENDING' }, []],
    ['an error', { status: 'ERROR' }, [verificationFailed.type]],
    ['of another kind', { status: 'NEW' } as unknown as KycTransaction, []],
  ])('that is %s', (_name, transaction, expected) => {
    const { seen } = setUp(transaction);
    vi.advanceTimersByTime(60_000);
    expect(seen).toEqual(expected);
  });
});
