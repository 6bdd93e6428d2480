import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { logger } from '@vylo/core/logger/logger';
import { go, goAsRoot } from '@vylo/core/store/core.actions';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { HelloPageActions, InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { NEVER } from 'rxjs';
import { onTestFinished } from 'vitest';
import { TEXTS, setUpApp } from '../../../testing/app';
import { RecoFlowModule } from '../upgrade/reco-flow.module';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { ServiceRecommendationComponent } from './service-recommendation.component';

const { common, vyloPlus } = TEXTS;
const { insuranceSelect, userIntent } = vyloPlus;

function setUp(who: 'guest' | 'user' | 'nobody', profile: Partial<UserProfile> = {}) {
  const isPreviewMode = who === 'guest';
  const cachedUserData: UserProfile = {
    language: 'de',
    basicInsurance: null,
    trackingGroupId: 50,
    ...profile,
  };
  const { store } = setUpApp([importProvidersFrom(RecoFlowModule)], { isPreviewMode, cachedUserData });
  const idTokenClaims = who === 'user' ? { email_verified: true } : null;
  store.dispatch(
    SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } }),
  );
  const seen: string[] = [];
  TestBed.inject(Actions).subscribe(({ type }) => seen.push(type));
  return { store, seen };
}

const modal = () => document.querySelector('ion-modal');
const shows = (text: string) =>
  vi.waitFor(() => expect(modal()?.querySelector('h2')?.textContent).toContain(text));
const tap = (caption: string) => {
  const buttons = [...(modal()?.querySelectorAll('button') ?? [])];
  const found = buttons.find((button) => (button.ariaLabel ?? button.textContent.trim()) === caption);
  if (!found) throw new Error(`No button "${caption}"`);
  found.click();
};
const isGone = () => vi.waitFor(() => expect(modal()).toBeNull());

describe('insurer choice', () => {
  afterEach(() => document.querySelectorAll('ion-modal, ion-toast').forEach((overlay) => overlay.remove()));

  it('holds nobody up when the choice cannot be saved, and waits until it is', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    // Of an insurer that no longer exists.
    const { store } = setUp('user', { userId: '1', basicInsurance: { insurerId: 'gone', modelId: '5' } });
    const backend = TestBed.inject(HttpTestingController);
    const save = () => backend.expectOne(({ method }) => method === 'PATCH');
    store.dispatch(HelloPageActions.selectInsuranceFallbackPageEntered());
    await shows(insuranceSelect.subtitle);
    tap('Tessan');
    await shows(userIntent.subtitle);
    save().flush(null, { status: 400, statusText: 'x' });
    await shows(insuranceSelect.subtitle);
    await expect.poll(() => document.querySelector('ion-toast')).not.toBeNull();
    tap(common.actions.cancel);
    await isGone();

    store.dispatch(LayoutActions.homePageEntered());
    await shows(insuranceSelect.subtitle);
    tap(insuranceSelect.other);
    await vi.waitFor(() => tap('SWICA'));
    await shows(userIntent.subtitle);
    tap(common.buttons.skip);
    await vi.waitFor(() => expect(modal()?.querySelector('vylo-waiting')).not.toBeNull());
    const saving = save();
    expect(saving.request.body).toMatchObject({ insurerId: '1384', modelId: null });
    saving.flush({ insurerId: '1384' });
    await isGone();
  });

  it.each([
    ['a user whose profile has not come yet', 'user', {}],
    ['who has an insurer', 'guest', { basicInsurance: { insurerId: '8' } }],
  ] as const)('does not ask %s', async (_who, who, profile) => {
    const { store, seen } = setUp(who, profile);
    store.dispatch(LayoutActions.homePageEntered());
    await new Promise((resolve) => setTimeout(resolve, 300));
    expect(seen).toEqual([LayoutActions.homePageEntered.type]);
  });

  it('does not ask again what was answered while the question had to wait', async () => {
    const { store } = setUp('guest');
    store.dispatch(LayoutActions.homePageEntered());
    store.dispatch(LayoutActions.homePageEntered());
    await shows(insuranceSelect.subtitle);
    store.dispatch(LayoutActions.homePageEntered());
    const basicInsurance = { insurerId: '8' };
    store.dispatch(ProfileActions.updateLocalGuestUserProfile({ userProfile: { basicInsurance } }));
    store.dispatch(InsurerSelectActions.finishInsurerSelectedAction());
    await isGone();
    await new Promise((resolve) => setTimeout(resolve, 300));
    expect(modal()).toBeNull();
  });

  it('lets a guest go back, from the list and to the first page', async () => {
    const { store } = setUp('guest');
    const went = vi.fn();
    TestBed.inject(Actions).pipe(ofType(goAsRoot)).subscribe(went);
    store.dispatch(LayoutActions.homePageEntered());
    await shows(insuranceSelect.subtitle);
    tap(insuranceSelect.other);
    await vi.waitFor(() => expect(modal()?.querySelector('vylo-searchable-list')).not.toBeNull());
    tap(common.actions.back);
    await vi.waitFor(() => tap(insuranceSelect.other));
    await vi.waitFor(() => expect(modal()?.querySelector('vylo-searchable-list')).not.toBeNull());
    tap(common.actions.back);
    await vi.waitFor(() => expect(modal()?.querySelector('vylo-searchable-list')).toBeNull());
    tap(common.actions.back);
    await isGone();
    expect(went).toHaveBeenCalledExactlyOnceWith(goAsRoot({ path: ['/onboarding/hello'] }));
  });

  it('lets nobody go home with an insurer that was not the right one', async () => {
    const { store } = setUp('guest');
    store.dispatch(LayoutActions.homePageEntered());
    await shows(insuranceSelect.subtitle);
    tap('Tessan');
    await shows(userIntent.subtitle);
    const basicInsurance = { insurerId: '8' };
    store.dispatch(ProfileActions.updateLocalGuestUserProfile({ userProfile: { basicInsurance } }));
    await vi.waitFor(() => tap(common.actions.change));
    await shows(insuranceSelect.subtitle);
    expect(() => tap(common.actions.back)).toThrow();
  });

  it.each([
    ['sends to the login', '/page/home', [goAsRoot({ path: ['/auth/login'] })]],
    ['leaves at the emergency numbers', '/sos', []],
  ])('%s whom no choice could be kept for', (_what, url, expected) => {
    const { store } = setUp('nobody');
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
    const went = vi.fn();
    TestBed.inject(Actions).pipe(ofType(goAsRoot)).subscribe(went);
    store.dispatch(LayoutActions.homePageEntered());
    expect(went.mock.calls.flat()).toEqual(expected);
  });

  it('opens a recommended service without asking for what a tap inside it may need', async () => {
    TestBed.configureTestingModule({
      providers: [{ provide: VyloPlusService, useValue: new VyloPlusService({ vyloPlusActions: [] }) }],
    });
    const { store } = setUp('guest', { basicInsurance: { insurerId: '8' } });
    const went = vi.fn();
    TestBed.inject(Actions).pipe(ofType(go)).subscribe(went);
    store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: defaultLayout() }));
    const { serviceRecommendationFromInsurerSelectFlowStarted } = InsurerSelectActions;
    store.dispatch(
      serviceRecommendationFromInsurerSelectFlowStarted({ serviceType: 'PROFESSIONAL_SERVICE' }),
    );
    const fixture = TestBed.createComponent(ServiceRecommendationComponent);
    await fixture.whenStable();
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('vylo-card button')?.click();
    expect(went).toHaveBeenCalledExactlyOnceWith(go({ path: [expect.any(String)] }));
  });

  const asked = RecoFlowActions.recoFlowStarted({ action: 'REGISTER', steps: 1 });
  it.each([
    ['has looked around', '/page/home', [], 1],
    ['fills in a form by then', '/doctor/search', [], 0],
    ['is asked for one by a service', '/page/home', [asked], 0],
  ])('offers an account to a guest who %s', (_what, url, meanwhile, times) => {
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    onTestFinished(() => void vi.useRealTimers());
    const { store } = setUp('guest', { basicInsurance: { insurerId: '8' } });
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
    const offer = vi.spyOn(TestBed.inject(VyloPlusModalService), 'openVyloPlusModal').mockReturnValue(NEVER);
    store.dispatch(InsurerSelectActions.registerAfterInsurerSelectFlowFinished());
    meanwhile.forEach((action) => store.dispatch(action));
    vi.advanceTimersByTime(4000);
    expect(offer).toHaveBeenCalledTimes(times);
  });

  it.each`
    who        | group | action                                                                      | next
    ${'guest'} | ${10} | ${InsurerSelectActions.userIntentSkipped()}                                 | ${'registerFromInsurerSelectFlowStarted'}
    ${'guest'} | ${40} | ${InsurerSelectActions.userCommentFinished()}                               | ${'registerAfterInsurerSelectFlowFinished'}
    ${'guest'} | ${80} | ${InsurerSelectActions.userIntentSelected({ serviceType: 'SELF_SERVICE' })} | ${'serviceRecommendationFromInsurerSelectFlowStarted'}
    ${'guest'} | ${80} | ${InsurerSelectActions.userCommentFinished()}                               | ${'finishInsurerSelectedAction'}
    ${'user'}  | ${10} | ${InsurerSelectActions.userIntentSelected({ serviceType: 'SELF_SERVICE' })} | ${'finishInsurerSelectedAction'}
  `('a $who in group $group gets from $action.type to $next', ({ who, group, action, next }) => {
    const { store, seen } = setUp(who, { trackingGroupId: group });
    store.dispatch(action);
    expect(seen[1]).toBe(InsurerSelectActions[next as keyof typeof InsurerSelectActions].type);
  });
});
