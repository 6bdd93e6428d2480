import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { Router } from '@angular/router';
import { logger } from '@vylo/core/logger/logger';
import { appResumed } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { VYLO_PLUS_MODAL, VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { NEVER } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { NewYearConfirmInsurerComponent } from '../steps/new-year-confirm-insurer.component';
import { NewYearConfirmationEffects } from './new-year-confirmation.effects';
import { VyloPlusService } from './vylo-plus.service';

const TODAY = '2027-01-01T08:00:00.000Z';
const LAST_YEAR = '2026-12-31T08:00:00.000Z';

function setUp(who: string, basicInsurance: BasicInsurance) {
  const isPreviewMode = who === 'guest';
  const relay = new VyloPlusService({ vyloPlusActions: [] });
  const { store } = setUpApp(
    [
      importProvidersFrom(EffectsModule.forFeature([NewYearConfirmationEffects])),
      { provide: VyloPlusService, useValue: relay },
    ],
    { isPreviewMode, cachedUserData: { language: 'de', basicInsurance } },
  );
  const auth0ClientState = { idTokenClaims: isPreviewMode ? null : {}, user: null };
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
  return { store, relay };
}

describe('insurer of the new year', () => {
  beforeEach(
    () =>
      void vi.useFakeTimers({
        now: new Date(TODAY),
        toFake: ['Date', 'setTimeout', 'setInterval', 'clearInterval'],
      }),
  );
  afterEach(() => void vi.useRealTimers());

  const { homePageEntered, homePageRefreshed } = LayoutActions;
  const sessionLost = SharedAuthActions.unknownOrInvalidRefreshTokenDetected;

  const home = '/page/home';

  it.each`
    insurerId | confirmed    | actions                                     | url              | times
    ${'8'}    | ${LAST_YEAR} | ${[homePageEntered()]}                      | ${home}          | ${1}
    ${'8'}    | ${null}      | ${[homePageEntered(), homePageRefreshed()]} | ${home}          | ${1}
    ${'8'}    | ${TODAY}     | ${[homePageEntered()]}                      | ${home}          | ${0}
    ${null}   | ${LAST_YEAR} | ${[homePageEntered()]}                      | ${home}          | ${0}
    ${'8'}    | ${LAST_YEAR} | ${[homePageEntered(), sessionLost()]}       | ${home}          | ${0}
    ${'8'}    | ${LAST_YEAR} | ${[homePageEntered()]}                      | ${'/assessment'} | ${0}
  `('$insurerId, confirmed $confirmed, is asked for $times times at $url', (row) => {
    const { actions, url, times, ...insurance } = row;
    const { store } = setUp('guest', insurance);
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
    const ask = vi.spyOn(TestBed.inject(VyloPlusModalService), 'openVyloPlusModal').mockReturnValue(NEVER);
    for (const action of actions) {
      store.dispatch(action);
      vi.advanceTimersByTime(900);
    }
    expect(ask).not.toHaveBeenCalled();
    vi.advanceTimersByTime(100);
    expect(ask).toHaveBeenCalledTimes(times);

    const question = document.createElement('ion-modal');
    question.id = VYLO_PLUS_MODAL;
    document.body.append(question);
    store.dispatch(homePageEntered());
    vi.advanceTimersByTime(1000);
    question.remove();
    expect(ask).toHaveBeenCalledTimes(times);
  });

  it.each([
    [home, 1],
    ['/doctor/search', 0],
  ])('is asked for when somebody comes back to %s after New Year’s Eve: %i', (url, times) => {
    vi.setSystemTime(new Date(LAST_YEAR));
    const { store } = setUp('guest', { insurerId: '8', confirmed: LAST_YEAR });
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
    const ask = vi.spyOn(TestBed.inject(VyloPlusModalService), 'openVyloPlusModal').mockReturnValue(NEVER);
    store.dispatch(homePageEntered());
    vi.advanceTimersByTime(1000);
    expect(ask).not.toHaveBeenCalled();
    vi.setSystemTime(new Date(TODAY));
    store.dispatch(appResumed());
    vi.advanceTimersByTime(1000);
    expect(ask).toHaveBeenCalledTimes(times);
  });
});

describe('answer for the new year', () => {
  const stored = { insurerId: '8', cardId: '1', customerId: '2', confirmed: LAST_YEAR };
  const { other } = TEXTS.vyloPlus.insuranceSelect;

  async function answer(who: string, ...captions: string[]) {
    const { store, relay } = setUp(who, stored);
    const finished = vi.fn();
    relay.actionFinished$.subscribe(finished);
    const fixture = TestBed.createComponent(NewYearConfirmInsurerComponent);
    await fixture.whenStable();
    for (const caption of captions) {
      const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
      buttons.find(({ textContent }) => textContent.trim() === caption)?.click();
      await fixture.whenStable();
    }
    const insurance = store.selectSignal(selectBasicInsurance);
    return { finished, insurance, backend: TestBed.inject(HttpTestingController) };
  }

  it('of a guest stays on the device, and is all there is to ask', async () => {
    const { finished, insurance, backend } = await answer('guest', other, 'SWICA');
    expect(insurance()).toMatchObject({
      insurerId: '1384',
      confirmed: expect.not.stringContaining(LAST_YEAR),
    });
    expect(finished).toHaveBeenCalledExactlyOnceWith({ dismiss: true });
    backend.verify();
  });

  it.each`
    captions            | status | body                                                     | result
    ${['Tessan']}       | ${200} | ${{ insurerId: '8', fophId: '8' }}                       | ${{}}
    ${[other, 'SWICA']} | ${200} | ${{ insurerId: '1384', cardId: null, customerId: null }} | ${{}}
    ${['Tessan']}       | ${400} | ${{ insurerId: '8' }}                                    | ${{ dismiss: true }}
  `('of a user, $captions, ends with $result after $status', async ({ captions, status, body, result }) => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { finished, backend } = await answer('user', ...captions);
    const save = backend.expectOne(({ method }) => method === 'PATCH');
    expect(save.request.body).toMatchObject(body);
    expect('cardId' in save.request.body).toBe('cardId' in body);
    expect(finished).not.toHaveBeenCalled();
    save.flush(stored, { status, statusText: 'x' });
    expect(finished).toHaveBeenCalledExactlyOnceWith(result);
  });
});
