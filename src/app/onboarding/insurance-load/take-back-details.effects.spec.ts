import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { setUpApp } from '../../../testing/app';
import { TakeBackDetailsEffects } from './take-back-details.effects';

const own = { insurerId: '8', cardId: '80756000080000000055', modelId: '5', dataSharingConsent: true };
const somebodyElses = { insurerId: '1580', cardId: '80756015800000000111' };

const left = InsuranceModelActions.insuranceLoadProcessCanceled();
const foundNobody = InsuranceModelActions.goToReload();
const cannotTell = InsuranceModelActions.goToFailed();
const found = InsuranceModelActions.loadInsuranceModelSucceeded({ result: { data: own, error: null } });
const kept = InsuranceModelActions.saveInsuranceModelClicked({ basicInsurance: own });
const finished = InsuranceModelActions.finishInsuranceLoadAction();

it.each<[what: string, Action[], isTakenBack: boolean, userId?: string]>([
  ['left before there was an answer', [left], true],
  ['nobody was found', [foundNobody, left], true],
  ['nobody was found at the second try', [cannotTell, foundNobody, finished], true],
  ['who was found is not kept', [found, left], true],
  ['who was found is kept', [found, kept, finished], false],
  ['the registry cannot tell', [cannotTell, left], false],
  ['nobody knows what it held', [foundNobody, left], false, ''],
])('the profile gets its own details back when %s: %s', (_what, actions, isTakenBack, userId = '1') => {
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([TakeBackDetailsEffects]))], {
    cachedUserData: { userId, language: 'de', basicInsurance: own },
  });
  const takenBack = vi.fn();
  TestBed.inject(Actions)
    .pipe(ofType(InsuranceModelActions.insuranceDetailsTakenBack))
    .subscribe(({ userProfile }) => takenBack(userProfile));
  // A visit before this one says nothing about it.
  store.dispatch(cannotTell);
  const birthdate = '1950-01-01';
  store.dispatch(InsuranceModelActions.insuranceDetailsEntered({ basicInsurance: somebodyElses, birthdate }));
  store.dispatch(
    InsuranceModelActions.insuranceDetailsEnteredSucceeded({
      basicInsurance: somebodyElses,
      previousBasicInsurance: own,
      birthdate,
    }),
  );
  actions.forEach((action) => store.dispatch(action));
  expect(takenBack.mock.calls).toEqual(
    isTakenBack ? [[{ birthdate: null, basicInsurance: expect.objectContaining(own) }]] : [],
  );
});
