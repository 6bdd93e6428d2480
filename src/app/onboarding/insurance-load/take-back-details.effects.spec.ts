import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { holdSecondTries } from '../../../testing/second-tries';
import { TakeBackDetailsEffects } from './take-back-details.effects';

interface Details {
  basicInsurance: BasicInsurance;
  birthdate: string;
}

const own: Details = {
  basicInsurance: {
    insurerId: '8',
    fophId: '8',
    cardId: '80756000080000000055',
    modelId: '5',
    customerId: '756000000005',
    confirmed: '2026-01-02T08:00:00.000Z',
    dataSharingConsent: true,
    gkProviderId: 'praxis-am-see',
  },
  birthdate: '1990-05-12',
};
/** The backend notes when an insurer was named. */
const confirmedAgain: Details = {
  ...own,
  basicInsurance: { ...own.basicInsurance, confirmed: '2027-01-02T08:00:00.000Z' },
};
const renewed: Details = { ...own, basicInsurance: { insurerId: '8', cardId: '80756000080000000023' } };
const typed: Details = {
  basicInsurance: { insurerId: '1580', cardId: '80756015800000000111' },
  birthdate: '1950-01-01',
};

const left = InsuranceModelActions.insuranceLoadProcessCanceled();
const foundNobody = InsuranceModelActions.goToReload();
const cannotTell = InsuranceModelActions.goToFailed();
const found = InsuranceModelActions.loadInsuranceModelSucceeded({
  result: { data: own.basicInsurance, error: null },
});
const kept = InsuranceModelActions.saveInsuranceModelClicked({ basicInsurance: own.basicInsurance });
const finished = InsuranceModelActions.finishInsuranceLoadAction();
const sessionLost = SharedAuthActions.unknownOrInvalidRefreshTokenDetected();
const nextFlow = RecoFlowActions.recoFlowStarted({ action: 'LOAD_INSURANCE_DETAIL', steps: 1 });

/** What is asked once a year, before the registry is. */
const confirm = (details: Details): Action[] => [
  InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear({ ...details, hasChanged: true }),
  InsuranceModelActions.insuranceAndCardNumberChangeSucceeded({
    ...details,
    previousBasicInsurance: own.basicInsurance,
  }),
];
/** The answer to that gets lost. */
const notConfirmed = InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear({
  ...renewed,
  hasChanged: true,
});
const enter = (details: Details): Action[] => [
  InsuranceModelActions.insuranceDetailsEntered(details),
  InsuranceModelActions.insuranceDetailsEnteredSucceeded({ ...details, previousBasicInsurance: null }),
];
const retry = ({ basicInsurance, birthdate }: Details) =>
  InsuranceModelActions.loadEditedInsuranceModelClicked({
    newInsurance: basicInsurance,
    birthdate,
    previousError: null,
  });
const corrected: Details[] = [
  { ...typed, birthdate: '1950-01-10' },
  { ...typed, basicInsurance: { ...typed.basicInsurance, insurerId: '1507' } },
];
/** Closing then leads back to the details. */
const noAnswer = [...enter(typed), cannotTell, left];

describe('details that the registry was asked for', () => {
  function visit(actions: Action[], userId = '1') {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([TakeBackDetailsEffects]))], {
      cachedUserData: { userId, language: 'de', ...own },
    });
    const tell = vi.spyOn(TestBed.inject(NotifyService), 'notifyError').mockResolvedValue();
    // A visit before this one says nothing about it.
    for (const action of [loggedIn, ...enter(own), cannotTell, left, nextFlow, ...actions])
      store.dispatch(action);
    const backend = TestBed.inject(HttpTestingController);
    const request = (method: string, address: string) =>
      backend.expectOne((sent) => sent.method === method && sent.url.endsWith(address));
    return {
      store,
      backend,
      request,
      profile: store.selectSignal(selectProfile),
      messages: () => tell.mock.calls.flat(),
    };
  }

  it.each<[what: string, Action[], givenBack: Details]>([
    ['left before there was an answer', [...enter(typed), left], own],
    ['saved though no answer came', [InsuranceModelActions.insuranceDetailsEntered(typed), left], own],
    ['nobody was found', [...enter(typed), foundNobody, left], own],
    ['nobody at the second try', [...enter(typed), cannotTell, foundNobody, finished], own],
    ['nobody, and then no answer', [...enter(typed), foundNobody, retry(typed), cannotTell, left], own],
    ['who was found is not kept', [...enter(typed), found, left], own],
    [
      'nobody at the second try, once back at the details',
      [...noAnswer, ...enter(typed), foundNobody, left],
      own,
    ],
    ['who was found there is not kept', [...noAnswer, ...enter(typed), found, left], own],
    ['confirmed, and nobody found', [...confirm(typed), ...enter(typed), foundNobody, finished], own],
    ['confirmed, then corrected', [...confirm(typed), ...enter(typed), foundNobody, found, finished], own],
    ['confirmed, then another found', [...confirm(renewed), ...enter(typed), found, finished], renewed],
  ])('go back as a whole, and the user hears it: %s', (_what, actions, givenBack) => {
    const { backend, request, profile, messages } = visit(actions);
    backend.match({ method: 'GET' }).forEach((asked) => asked.flush({ userId: '1', ...typed }));
    const insurance = { ...givenBack.basicInsurance, confirmed: undefined };
    const insuranceSave = request('PUT', 'basic-insurance');
    expect(insuranceSave.request.body).toMatchObject(insurance);
    insuranceSave.flush(insurance);
    const birthdateSave = request('PUT', 'profiles');
    expect(birthdateSave.request.body).toEqual({ birthdate: givenBack.birthdate });
    birthdateSave.flush({ userId: '1', ...givenBack });
    expect(profile()).toEqual({ userId: '1', ...givenBack });
    expect(messages()).toEqual([TEXTS.auth.insuranceDetails.takenBack]);
    backend.verify();
  });

  it.each<[what: string, Action[], held?: Details, userId?: string]>([
    ['they were there before', [...enter(own), foundNobody, left], confirmedAgain],
    ['confirmed and found', [...confirm(renewed), ...enter(renewed), found, finished], renewed],
    ['who was found is kept', [...enter(typed), found, kept, finished]],
    ['the registry cannot tell', [...enter(typed), cannotTell, left]],
    ...corrected.map((details): [string, Action[]] => [
      'the registry cannot tell since they were corrected',
      [...enter(typed), foundNobody, retry(details), cannotTell, left],
    ]),
    ['the registry could not tell, and does not answer any more', [...noAnswer, ...enter(typed), left]],
    ['nobody knows what the profile held', [...enter(typed), foundNobody, left], undefined, ''],
    ['the session ended', [...enter(typed), foundNobody, sessionLost, left, loggedIn, nextFlow]],
  ])('stay: %s', (_what, actions, held, userId) => {
    const { backend, request, messages } = visit(actions, userId);
    if (held) request('GET', 'profiles').flush({ userId: '1', ...held });
    expect(messages()).toEqual([]);
    backend.verify();
  });

  const inProfile = [ProfileActions.saveInsuranceDetailsAndBirthdateClicked(renewed)];
  const bySearch = [nextFlow, ...enter(renewed), found, kept, finished];
  const withoutAnswer = [nextFlow, ...enter(renewed), cannotTell, left];

  it.each<[what: string, typedHere: Details, pending: string, saved: Action[]]>([
    ['asks what it holds', own, 'GET', inProfile],
    ['is getting back its own', typed, 'PUT', inProfile],
    ['is getting back its own, found by another search', typed, 'PUT', bySearch],
    ['is getting back its own, and the registry cannot tell', typed, 'PUT', withoutAnswer],
  ])('do not come back over what the user saves while the profile %s', (_what, typedHere, method, saved) => {
    const { store, backend, messages } = visit([...enter(typedHere), foundNobody, left]);
    const pending = backend.expectOne({ method });
    for (const action of saved) store.dispatch(action);
    if (!pending.cancelled) pending.flush({ userId: '1', ...renewed });
    backend.verify();
    expect(messages()).toEqual([]);
  });

  const searchInVain = [...enter(typed), foundNobody, left];
  it.each<[what: string, isSettled: boolean, next: Action[], givenBack: Details]>([
    ['the same again while they are still on their way', false, searchInVain, own],
    ['the same again when others could not be confirmed', false, [notConfirmed, finished], own],
    ['what was saved since they were back', true, searchInVain, renewed],
  ])('give way to the next flow, which gives back %s', (_what, isSettled, next, givenBack) => {
    const { store, request } = visit([...enter(typed), foundNobody, left]);
    const insuranceSave = request('PUT', 'basic-insurance');
    if (isSettled) {
      insuranceSave.flush(own.basicInsurance);
      request('PUT', 'profiles').flush({ userId: '1', ...own });
      store.dispatch(
        ProfileActions.saveInsuranceDetailsAndBirthdateSucceeded({
          ...renewed,
          previousBasicInsurance: null,
        }),
      );
    }
    for (const action of [nextFlow, ...next]) store.dispatch(action);
    const { cardId } = givenBack.basicInsurance;
    expect(request('PUT', 'basic-insurance').request.body).toMatchObject({ cardId });
  });

  it('do not come back over what was saved on another device', () => {
    const { backend, messages } = visit([
      ...enter(typed),
      foundNobody,
      ProfileActions.loadUserProfileSucceeded({ userProfile: { userId: '1', language: 'de', ...renewed } }),
      left,
    ]);
    backend.verify();
    expect(messages()).toEqual([]);
  });

  it('count as taken back when only the answers were lost', () => {
    const askAgainNow = holdSecondTries();
    const { request, messages } = visit([...enter(typed), foundNobody, left]);
    const lose = (method: string, address: string) => {
      request(method, address).error(new ProgressEvent('error'));
      askAgainNow();
      request(method, address).error(new ProgressEvent('error'));
    };
    lose('PUT', 'basic-insurance');
    request('GET', 'profiles').flush({ userId: '1', ...confirmedAgain, birthdate: typed.birthdate });
    lose('PUT', 'profiles');
    request('GET', 'profiles').flush({ userId: '1', ...confirmedAgain });
    expect(messages()).toEqual([TEXTS.auth.insuranceDetails.takenBack]);
  });
});
