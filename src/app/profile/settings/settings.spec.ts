/*
 * Tests parts of the settings, mostly through rendered components and the store that setUpApp
 * provides. The identity check is tested as a plain function; the consent goes through its effects
 * to a mocked HTTP backend, so that the answer can be held back or refused. The guest's insurer
 * runs on fake timers, since the moment of saving is what counts there.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { EffectsModule } from '@ngrx/effects';
import { CONNECTION_CLAIM, Connection, type UserSession } from '@vylo/identity/public/session.types';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { type InsurerOption, insurerOptions } from '../public/insurer-registry';
import { selectInsuranceId } from '../public/profile.selectors';
import type { KycTransaction, UserProfile } from '../public/user-profile';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import { TEXTS, setUpApp } from '../../../testing/app';
import { ConsentEffects } from '../consent.effects';
import { DataManagementComponent } from './data-management.component';
import { kycLook } from './kyc-look';
import { LoginDataComponent } from './login-data.component';
import { ProfileSettingsGuestComponent } from './profile-settings-guest.page';

/**
 * The table below is built before its tests run, so "seven days" is a few milliseconds more by the
 * time of the check. That is on the overdue side, and the exact limit would count as overdue, too.
 */
const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();
const { verified, pending, notVerified } = TEXTS.auth.kyc.identity;

// Six and seven days lie on either side of the limit in kycLook. No transaction and the status
// ERROR share its default branch.
it.each<[string, KycTransaction | undefined, string, boolean]>([
  ['never begun', undefined, notVerified, true],
  ['failed', { status: 'ERROR' }, notVerified, true],
  ['passed', { status: 'VERIFIED' }, verified, false],
  ['six days old', { status: 'PENDING', modified: daysAgo(6) }, pending, false],
  ['seven days old', { status: 'PENDING', modified: daysAgo(7) }, pending, true],
])('says of an identity check that was %s what it is and whether to act', (_what, transaction, note, act) => {
  expect(kycLook(transaction, TEXTS)).toMatchObject({ note, hasChevron: act });
});

describe('consent to share data', () => {
  // Puts the consent into the cached profile before the component is built; null stands for a user
  // who was never asked. ConsentEffects is registered so that a click leads to a request.
  const setUp = async (consent: boolean | null) => {
    const basicInsurance = { insurerId: '8', customerId: '756', dataSharingConsent: consent };
    const profile: UserProfile = { language: 'de', basicInsurance };
    setUpApp([importProvidersFrom(EffectsModule.forFeature([ConsentEffects]))], { cachedUserData: profile });
    const fixture = TestBed.createComponent(DataManagementComponent);
    await fixture.whenStable();
    // Looked up after the first rendering, as there is no switch in the page before. The result is
    // null when none is offered.
    const toggle = (fixture.nativeElement as HTMLElement).querySelector('[role=switch]');
    // Waits for rendering before it reads. ariaChecked is the text 'true' or 'false', not a
    // boolean.
    const state = async () => {
      await fixture.whenStable();
      return toggle?.ariaChecked;
    };
    return { toggle: toggle as HTMLElement | null, state, basicInsurance };
  };

  it('shows what the backend knows, also when it does not take a change', async () => {
    const { toggle, state, basicInsurance } = await setUp(true);
    const backend = TestBed.inject(HttpTestingController);
    toggle?.click();
    // The request is open and unanswered here, so the switch must not have moved yet.
    expect(await state()).toBe('true');
    backend.expectOne({ method: 'PATCH' }).flush(null, { status: 400, statusText: 'Refused' });
    expect(await state()).toBe('true');
    toggle?.click();
    const change = backend.expectOne({ method: 'PATCH' });
    // The second click asks for false like the first one, which shows that the refused attempt
    // left no trace in the store.
    expect(change.request.body).toEqual({ dataSharingConsent: false });
    change.flush({ ...basicInsurance, dataSharingConsent: false });
    expect(await state()).toBe('false');
  });

  it('is not offered to somebody who was never asked', async () => {
    // typeof null is not 'boolean', so hasConsentChoice is false and the switch is missing
    // altogether.
    expect((await setUp(null)).toggle).toBeNull();
  });
});

// The number is how often the label for changing something appears on the card.
it.each([
  [Connection.PASSWORD, 2],
  [Connection.GOOGLE, 0],
])('lets who logs in by %s change what belongs to the app', async (connection, links) => {
  const { store } = setUpApp();
  const idTokenClaims: UserSession = { [CONNECTION_CLAIM]: connection };
  const auth0ClientState = { idTokenClaims, user: null };
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
  const fixture = TestBed.createComponent(LoginDataComponent);
  await fixture.whenStable();
  const text = (fixture.nativeElement as HTMLElement).textContent;
  // A text with two labels splits into three parts, so one less than the parts is the number of
  // labels.
  expect(text.split(TEXTS.common.actions.change).length - 1).toBe(links);
  expect(text.includes(TEXTS.auth.actions.changePassword)).toBe(links > 0);
});

describe('insurer of a guest', () => {
  // Stands in a hook so that real time comes back even when an expectation fails.
  afterEach(() => vi.useRealTimers());

  it('is the last one chosen, once the guest has decided or leaves', async () => {
    const { store } = setUpApp([], { isPreviewMode: true });
    const insurerId = store.selectSignal(selectInsuranceId);
    const fixture = TestBed.createComponent(ProfileSettingsGuestComponent);
    await fixture.whenStable();
    const picker = fixture.debugElement.query(By.directive(TypeaheadComponent))
      .componentInstance as TypeaheadComponent<InsurerOption>;
    const [first, second, third] = insurerOptions as [InsurerOption, InsurerOption, InsurerOption];

    // Comes after whenStable(), so that the first rendering still runs on real time.
    vi.useFakeTimers();
    picker.onSelectItem(first);
    vi.advanceTimersByTime(1500);
    picker.onSelectItem(second);
    vi.advanceTimersByTime(1500);
    // 3000 ms have passed since the first pick but 1500 since the second, so nothing is saved. The
    // next 500 ms complete the 2000 for the second, and the first never reaches the store.
    expect(insurerId()).toBeUndefined();
    vi.advanceTimersByTime(500);
    expect(insurerId()).toBe(second.id);

    picker.onSelectItem(third);
    // No time passes after the third pick, so leaving the page must be what saves it.
    fixture.componentInstance.ionViewWillLeave();
    expect(insurerId()).toBe(third.id);
  });
});
