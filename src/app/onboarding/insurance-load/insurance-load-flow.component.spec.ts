import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { logger } from '@vylo/core/logger/logger';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectInsuranceLoadStep } from '@vylo/onboarding/public/insurance-model.store';
import { NewYearConfirmationActions } from '@vylo/onboarding/public/insurer-select.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { VavurErrorCode } from '@vylo/profile/public/vavur';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { type VyloPlusStepContext, VyloPlusService } from '../upgrade/vylo-plus.service';
import { InsuranceLoadFlowComponent } from './insurance-load-flow.component';
import { InsuranceModelEffects } from './insurance-model.effects';
import { InsuranceSaveEffects } from './insurance-save.effects';

const CARD = '80756000080000000055';
const NEW_CARD = '80756000080000000023';
const { accept, confirm, close } = TEXTS.common.actions;
const { skip } = TEXTS.common.buttons;
const { loadInsuranceDetails, reloadInsuranceDetails, saveInsuranceDetails } = TEXTS.auth.insuranceDetails;
const { INVALID_INPUT, EXPIRED_CARD, NO_BASIC_INSURANCE, NOT_SUPPORTED, ERROR } =
  TEXTS.auth.reloadInsuranceModel;
const { consentPage } = TEXTS.auth.profile.dataSharing;

const OLD_DETAILS = {
  modelId: null,
  productId: null,
  customerId: null,
  cardValidUntil: null,
  gkProviderId: null,
  gkProviderInfo: null,
};
const user: UserProfile = {
  language: 'de',
  birthdate: '1990-05-12',
  trackingGroupId: 80,
  basicInsurance: { insurerId: '8', fophId: '8', cardId: CARD },
};
const loaded = { insurerId: '8', cardId: CARD, modelId: '5', customerId: '756000000005' };

describe('way to the insurance details', () => {
  let fixture: ComponentFixture<InsuranceLoadFlowComponent>;
  let relay: VyloPlusService;
  let ended: unknown[];
  let messages: string[];

  const page = () => fixture.nativeElement as HTMLElement;
  const title = () => page().querySelector('vylo-plus-header strong')?.textContent;
  const button = (caption: string) =>
    [...page().querySelectorAll('button')].find(({ ariaLabel }) => ariaLabel === caption);
  const tap = async (caption: string) => {
    button(caption)?.click();
    await fixture.whenStable();
  };
  const agree = () => {
    page().querySelector<HTMLElement>('vylo-legal-agreement input')?.click();
    return fixture.whenStable();
  };
  /** What the app asks the backend, and what that says; a number is a failure. */
  const answer = async (request: string, body: object | number) => {
    const [method, path = ''] = request.split(' ');
    const backend = TestBed.inject(HttpTestingController);
    const call = backend.expectOne((sent) => sent.method === method && sent.url.endsWith(path));
    if (typeof body === 'number') call.flush(null, { status: body, statusText: 'refused' });
    else call.flush(body);
    await fixture.whenStable();
    return call.request.body as unknown;
  };
  const refuse = (code: VavurErrorCode, data: object | null = null) =>
    answer('GET basic-insurance/load', { data, error: { code, description: '', returnMessage: null } });

  async function open(profile: Partial<UserProfile> = {}, context: Partial<VyloPlusStepContext> = {}) {
    relay = new VyloPlusService({ vyloPlusActions: [], ...context });
    ended = [];
    messages = [];
    const notify = async (message: string) => void messages.push(message);
    const { store } = setUpApp(
      [
        importProvidersFrom(EffectsModule.forFeature([InsuranceModelEffects, InsuranceSaveEffects])),
        { provide: VyloPlusService, useValue: relay },
        { provide: NotifyService, useValue: { notifyError: notify, notifySuccess: notify } },
      ],
      { cachedUserData: { ...user, ...profile } },
    );
    relay.actionFinished$.subscribe((result) => ended.push(result));
    fixture = TestBed.createComponent(InsuranceLoadFlowComponent);
    await fixture.whenStable();
    return store;
  }

  /** From the first page to the registry's answer. */
  async function load() {
    await agree();
    await tap(loadInsuranceDetails);
    await answer('PATCH basic-insurance', user.basicInsurance ?? {});
  }

  beforeEach(() => vi.spyOn(logger, 'error').mockReturnValue());

  it('leads through loading, saving and the consent', async () => {
    const store = await open();
    expect(isDisabled(button(loadInsuranceDetails))).toBe(true);
    await load();
    await answer('GET basic-insurance/load', { data: loaded, error: null });
    expect(title()).toBe(saveInsuranceDetails);
    await agree();
    await tap(saveInsuranceDetails);
    const saved = { ...loaded, dataSharingConsent: false };
    expect(await answer('PUT basic-insurance', saved)).toMatchObject(saved);
    expect(title()).toBe(consentPage.title);
    expect(page().textContent).toContain('Tessan');
    await tap(accept);
    expect(await answer('PATCH basic-insurance', { ...saved, dataSharingConsent: true })).toEqual({
      dataSharingConsent: true,
    });
    expect(ended).toEqual([{}]);
    expect(title()).toBe(consentPage.title);
    expect(page().textContent).toContain('Tessan');
    expect(store.selectSignal(selectBasicInsurance)()?.dataSharingConsent).toBe(true);
  });

  it.each([true, false])(
    'who takes part in the experiment and ticks the consent (%s) gets just that',
    async (isTicked) => {
      await open({ trackingGroupId: 20 });
      await load();
      await answer('GET basic-insurance/load', { data: loaded, error: null });
      await agree();
      if (isTicked) page().querySelector<HTMLElement>('#dataSharingConsent input')?.click();
      await tap(saveInsuranceDetails);
      expect(await answer('PUT basic-insurance', loaded)).toMatchObject({ dataSharingConsent: isTicked });
      expect(ended).toEqual([{}]);
    },
  );

  it('sends what the user changed, and forgets what was loaded for the old card', async () => {
    await open({ basicInsurance: { ...loaded, cardId: NEW_CARD } });
    typeInto(fieldByLabel(page(), TEXTS.common.user.basicInsuranceCardNumber), '00000 00055');
    typeInto(fieldByLabel(page(), TEXTS.common.user.birthdate), '13.05.1990');
    await agree();
    await tap(loadInsuranceDetails);
    expect(await answer('PUT profiles', { ...user, birthdate: '1990-05-13' })).toEqual({
      birthdate: '1990-05-13',
    });
    expect(await answer('PATCH basic-insurance', loaded)).toEqual({
      insurerId: '8',
      fophId: '8',
      cardId: CARD,
      ...OLD_DETAILS,
    });
  });

  it('does not load with a stored number that no card can have', async () => {
    await open({ basicInsurance: { insurerId: '8', cardId: `${CARD.slice(0, -1)}6` } });
    await agree();
    expect(isDisabled(button(loadInsuranceDetails))).toBe(true);
  });

  it.each<[VavurErrorCode, string, wayOn: string]>([
    ['NO_RESULT', INVALID_INPUT.title, reloadInsuranceDetails],
    ['INVALID_CARD', INVALID_INPUT.title, reloadInsuranceDetails],
    ['DATA_MISMATCH', INVALID_INPUT.title, reloadInsuranceDetails],
    ['NOT_BASIC', NO_BASIC_INSURANCE.title, reloadInsuranceDetails],
    ['EXPIRED_CARD', EXPIRED_CARD.title, reloadInsuranceDetails],
    ['MULTIPLE_RESULTS', ERROR.title, reloadInsuranceDetails],
    ['UNKNOWN', ERROR.title, reloadInsuranceDetails],
    ['NOT_SUPPORTED', NOT_SUPPORTED.title, close],
  ])('knows a way on after %s', async (code, shown, wayOn) => {
    await open();
    await load();
    await refuse(code);
    expect([title(), messages]).toEqual([shown, []]);
    expect(button(wayOn)).toBeDefined();
  });

  it('tries again with other details, and says when that did not help', async () => {
    await open();
    await load();
    await refuse('INVALID_CARD');
    await agree();
    await tap(reloadInsuranceDetails);
    expect(button(reloadInsuranceDetails)?.ariaBusy).toBe('true');
    await answer('PUT profiles', 400);
    expect(messages.splice(0)).toEqual([TEXTS.common.error.actionFailed]);

    await agree();
    await tap(reloadInsuranceDetails);
    await answer('PUT profiles', user);
    await answer('PATCH basic-insurance', loaded);
    await refuse('NO_RESULT');
    expect(messages).toEqual([TEXTS.auth.insuranceDetails.reloadInsuranceFailedMessage]);
    expect(title()).toBe(INVALID_INPUT.title);
  });

  it('goes on with the new card when the old one has expired, and keeps no more of it than its number', async () => {
    const store = await open();
    await load();
    await refuse('EXPIRED_CARD', { ...loaded, cardId: '80756 00008 00000 00023' });
    expect(page().textContent).toContain('80756 00008 00000 00023');
    await agree();
    await tap(reloadInsuranceDetails);
    const renewed = { insurerId: '8', fophId: '8', cardId: NEW_CARD, ...OLD_DETAILS };
    expect(await answer('PATCH basic-insurance', renewed)).toEqual(renewed);
    expect(store.selectSignal(selectBasicInsurance)()?.cardId).toBe(NEW_CARD);
    await answer('GET basic-insurance/load', { data: loaded, error: null });
    expect(title()).toBe(saveInsuranceDetails);
  });

  it('keeps the page after a refusal, and without a connection offers another try', async () => {
    await open();
    await agree();
    await tap(loadInsuranceDetails);
    await answer('PATCH basic-insurance', 400);
    expect(messages.splice(0)).toEqual([TEXTS.common.error.actionFailed]);
    await tap(loadInsuranceDetails);
    await answer('PATCH basic-insurance', loaded);
    await answer('GET basic-insurance/load', 0);
    expect(title()).toBe(ERROR.title);
    await tap(reloadInsuranceDetails);
    await answer('GET basic-insurance/load', { data: loaded, error: null });
    await agree();
    await tap(saveInsuranceDetails);
    await answer('PUT basic-insurance', 400);
    expect(messages.splice(0)).toEqual([TEXTS.common.error.actionFailed]);
    await tap(saveInsuranceDetails);
    await answer('PUT basic-insurance', loaded);
    await tap(accept);
    await answer('PATCH basic-insurance', 400);
    expect(messages.splice(1)).toEqual([TEXTS.common.error.actionFailed]);
    expect(ended).toEqual([]);
    await tap(consentPage.maybeLater);
    expect(ended).toEqual([{}]);
  });

  it('asks once a year whether the card is the same, which nobody needs to have', async () => {
    const basicInsurance = { insurerId: '8' };
    const store = await open({ basicInsurance }, { isOptional: true });
    store.dispatch(NewYearConfirmationActions.insurerSelectedSucceeded({ basicInsurance }));
    await fixture.whenStable();
    const cardNumber = fieldByLabel(page(), TEXTS.common.user.basicInsuranceCardNumber);
    const birthdate = fieldByLabel(page(), TEXTS.common.user.birthdate);
    expect([birthdate.disabled, isDisabled(button(confirm))]).toEqual([true, false]);
    typeInto(cardNumber, '00000 00055');
    await fixture.whenStable();
    expect(birthdate.disabled).toBe(false);
    typeInto(cardNumber, '');
    await fixture.whenStable();
    expect(birthdate.disabled).toBe(true);

    await tap(confirm);
    await answer('PATCH basic-insurance', 400);
    expect(button(skip)).toBeDefined();
    await tap(confirm);
    expect(await answer('PATCH basic-insurance', basicInsurance)).toMatchObject({ cardId: null });
    expect(ended).toEqual([{}]);
  });

  it('can be skipped on every page where it is optional', async () => {
    await open({}, { isOptional: true });
    await load();
    expect(button(skip)).toBeDefined();
    await refuse('NO_RESULT');
    expect(button(skip)).toBeDefined();
    await agree();
    await tap(reloadInsuranceDetails);
    await answer('PUT profiles', user);
    await answer('PATCH basic-insurance', loaded);
    await answer('GET basic-insurance/load', { data: loaded, error: null });
    await tap(skip);
    expect(ended).toEqual([{}]);
  });

  it('expects no answer any more once it is left, at whatever moment', async () => {
    const store = await open();
    const backend = TestBed.inject(HttpTestingController);
    await load();
    const loading = backend.expectOne(({ url }) => url.endsWith('basic-insurance/load'));
    relay.cancelAction();
    expect(loading.cancelled).toBe(true);

    const basicInsurance = { insurerId: '8', cardId: NEW_CARD };
    store.dispatch(InsuranceModelActions.insuranceDetailsEntered({ basicInsurance }));
    const saving = backend.expectOne({ method: 'PATCH' });
    store.dispatch(InsuranceModelActions.insuranceLoadProcessCanceled());
    expect(saving.cancelled).toBe(true);
    expect(store.selectSignal(selectBasicInsurance)()).toEqual(user.basicInsurance);
    backend.verify();

    store.dispatch(InsuranceModelActions.saveInsuranceModelClicked({ basicInsurance: loaded }));
    store.dispatch(InsuranceModelActions.insuranceLoadProcessCanceled());
    await answer('PUT basic-insurance', loaded);
    expect(store.selectSignal(selectInsuranceLoadStep)()).toBe('DETAILS_AND_LOAD');
  });

  it('takes leaving for a no, and greets the next visit with its first page', async () => {
    const store = await open();
    await load();
    await answer('GET basic-insurance/load', { data: loaded, error: null });
    await agree();
    await tap(saveInsuranceDetails);
    await answer('PUT basic-insurance', loaded);
    relay.cancelAction();
    await fixture.whenStable();
    expect(title()).toBe(consentPage.title);
    expect(ended).toEqual([]);
    expect(store.selectSignal(selectBasicInsurance)()?.dataSharingConsent).toBeFalsy();
    TestBed.inject(HttpTestingController).verify();
  });
});
