import { importProvidersFrom } from '@angular/core';
import { StoreModule, createAction, createFeature, createReducer, on } from '@ngrx/store';
import { initialRequestState, requestLoading, requestSucceeded } from '@vylo/core/request/request-state';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';

const asked = createAction('[Oracle] Asked');
const initial = {
  known: requestSucceeded(initialRequestState('yes')),
  question: initialRequestState('why?'),
};
const oracle = createFeature({
  name: 'oracle',
  reducer: createReducer(
    initial,
    on(asked, (state): typeof initial => ({ ...state, question: requestLoading(state.question) })),
  ),
});

it('nobody waits for an answer that went with the session', () => {
  const { store } = setUpApp([importProvidersFrom(StoreModule.forFeature(oracle))]);
  store.dispatch(asked());
  store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
  expect(store.selectSignal(oracle.selectQuestion)()).toEqual(initial.question);
  expect(store.selectSignal(oracle.selectKnown)().success).toBe(true);
});
