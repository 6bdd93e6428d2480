import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import type { OptionalRichText, TermsOfUseContent } from '@vylo/core/content/content.types';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { appResumedBeforeUnlock, goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import { LegalActions } from '@vylo/identity/public/legal.store';
import { LockScreenActions } from '@vylo/identity/public/lock-screen.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { LegalPromptComponent } from './legal-prompt.component';
import { LegalModule } from './legal.module';
import { injectShownTerms } from './shown-terms';
import { termsOfUseGuard } from './terms-of-use.guard';

const PAGE = '/legal/terms-of-use';
const routes = [{ path: 'legal/terms-of-use', canActivate: [termsOfUseGuard], children: [] }];
const document = { content: [] as unknown[] } as OptionalRichText;
const versionOnly = { version: '2026-01-01', content: {}, privacyPolicyContent: {}, assets: null };
const full: TermsOfUseContent = { ...versionOnly, content: document, privacyPolicyContent: document };

function setUp(termsAcceptVersion?: string) {
  const content = {
    getTermsOfUse: vi.fn((isFull: boolean): Observable<TermsOfUseContent> => of(isFull ? full : versionOnly)),
  };
  const modals = { openForResult: vi.fn(() => NEVER), dismiss: vi.fn(() => Promise.resolve(false)) };
  const { store } = setUpApp(
    [
      provideRouter(routes),
      importProvidersFrom(LegalModule),
      { provide: ContentfulService, useValue: content },
      { provide: ModalService, useValue: modals },
    ],
    { cachedUserData: { language: 'fr', basicInsurance: null, termsAcceptVersion } },
  );
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const logIn = (email: string | null) =>
    store.dispatch(
      SharedAuthActions.auth0ClientStateLoaded({
        auth0ClientState: { idTokenClaims: email ? { email } : null, user: null },
      }),
    );
  const wentOn = () => seen.filter(({ type }) => type === goHomeOrToPendingRedirects.type).length;
  return { store, content, modals, seen, logIn, wentOn, router: TestBed.inject(Router) };
}

describe('page of new terms', () => {
  it.each`
    accepted        | isReachable | shows
    ${'2026-01-01'} | ${true}     | ${false}
    ${'2025-01-01'} | ${true}     | ${true}
    ${undefined}    | ${true}     | ${true}
    ${'2025-01-01'} | ${false}    | ${false}
    ${undefined}    | ${false}    | ${true}
  `(
    'for who accepted $accepted, content service reachable: $isReachable',
    async ({ accepted, isReachable, shows }) => {
      const app = setUp(accepted);
      if (!isReachable) app.content.getTermsOfUse.mockReturnValue(throwError(() => 'offline'));
      expect(await app.router.navigateByUrl(PAGE)).toBe(shows);
      expect(app.wentOn()).toBe(shows ? 0 : 1);
      expect(app.content.getTermsOfUse).toHaveBeenCalledWith(false, 'fr-CH');
    },
  );
});

describe('after an unlock', () => {
  it.each`
    who                                | email      | accepted        | opened
    ${'a user who accepted before'}    | ${'a@b.c'} | ${'2025-01-01'} | ${1}
    ${'a user who is up to date'}      | ${'a@b.c'} | ${'2026-01-01'} | ${0}
    ${'who would rather log in again'} | ${null}    | ${'2025-01-01'} | ${0}
  `('$who is asked $opened times', ({ email, accepted, opened }) => {
    const { store, modals, logIn } = setUp(accepted);
    logIn(email);
    store.dispatch(LockScreenActions.appUnlocked());
    expect(modals.openForResult).not.toHaveBeenCalled();
    store.dispatch(appResumedBeforeUnlock());
    store.dispatch(LockScreenActions.appUnlocked());
    store.dispatch(LockScreenActions.appUnlocked());
    expect(modals.openForResult).toHaveBeenCalledTimes(opened);
  });
});

it('new terms leave alone what they do not ask for: the consent to share data', async () => {
  const { seen } = setUp('2025-01-01');
  const fixture = TestBed.createComponent(LegalPromptComponent);
  fixture.componentInstance.ionViewWillEnter();
  for (const control of ['input', 'button']) {
    await fixture.whenStable();
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(`ion-footer ${control}`)?.click();
  }
  const accepted = seen.find(({ type }) => type === LegalActions.termsOfUsePageAccepted.type);
  expect(accepted).toMatchObject({ props: { termsDate: '2026-01-01', dataSharingConsent: null } });
});

describe('documents', () => {
  const load = LegalActions.loadTermsOfUseWithContent();

  it('stay on the screen while the app asks for the version, and when newer ones fail', () => {
    const { store, content } = setUp();
    store.dispatch(load);
    const terms = TestBed.runInInjectionContext(injectShownTerms);
    store.dispatch(LegalActions.loadTermsOfUse());
    content.getTermsOfUse.mockReturnValue(throwError(() => 'offline'));
    store.dispatch(load);
    expect(terms()).toMatchObject({ success: true, data: full });
  });

  it('may be asked for again when there are none', () => {
    const { store, content } = setUp();
    store.dispatch(LegalActions.loadTermsOfUse());
    const terms = TestBed.runInInjectionContext(injectShownTerms);
    expect(terms().loading).toBe(true);
    content.getTermsOfUse.mockReturnValue(throwError(() => 'offline'));
    store.dispatch(load);
    expect(terms().error).toBeTruthy();
    content.getTermsOfUse.mockReturnValue(NEVER);
    store.dispatch(load);
    expect(terms()).toMatchObject({ loading: true, error: undefined });
  });

  it('that lack a text count as failed: nobody could accept them', () => {
    const { store, content } = setUp();
    const terms = TestBed.runInInjectionContext(injectShownTerms);
    content.getTermsOfUse.mockReturnValue(of({ ...full, privacyPolicyContent: {} }));
    store.dispatch(load);
    expect(terms().error).toBeTruthy();
  });

  const accepted = LegalActions.termsOfUsePageAccepted({ termsDate: '2026-01-01', dataSharingConsent: null });

  // In a window the page below it may be the middle of a booking.
  it.each`
    what                                      | page    | isKnown  | next        | leaves
    ${'that fail on a page of their own'}     | ${PAGE} | ${false} | ${load}     | ${1}
    ${'that fail in a window'}                | ${'/'}  | ${false} | ${load}     | ${0}
    ${'that fail over new ones that do show'} | ${PAGE} | ${true}  | ${load}     | ${0}
    ${'accepted on a page of their own'}      | ${PAGE} | ${true}  | ${accepted} | ${1}
    ${'accepted in a window'}                 | ${'/'}  | ${true}  | ${accepted} | ${0}
  `('$what lead away $leaves times', async ({ page, isKnown, next, leaves }) => {
    const { store, content, modals, router, wentOn } = setUp();
    await router.navigateByUrl(page);
    if (isKnown) store.dispatch(load);
    modals.dismiss.mockResolvedValue(page !== PAGE);
    content.getTermsOfUse.mockReturnValue(throwError(() => 'offline'));
    store.dispatch(next);
    await new Promise((resolve) => setTimeout(resolve));
    expect(wentOn()).toBe(leaves);
    expect(modals.dismiss).toHaveBeenCalledTimes(isKnown && next === load ? 0 : 1);
  });
});
