import { type RouterReducerState, routerReducer } from '@ngrx/router-store';
import {
  type Action,
  type ActionReducer,
  type ActionReducerMap,
  type MetaReducer,
  combineReducers,
} from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { requestFailed } from '@vylo/core/request/request-state';
import { type CoreState, coreFeature } from '@vylo/core/store/core.store';
import {
  type PushNotificationState,
  pushNotificationFeature,
} from '@vylo/analytics/public/push-notification.store';
import { type LayoutState, layoutFeature } from '@vylo/home/public/layout.store';
import { type LockScreenState, lockScreenFeature } from '@vylo/identity/public/lock-screen.store';
import { type LoginFasterState, loginFasterFeature } from '@vylo/identity/public/login-faster.store';
import { type SharedAuthState, sharedAuthFeature } from '@vylo/identity/public/shared-auth.store';
import {
  type InsuranceModelState,
  insuranceModelFeature,
} from '@vylo/onboarding/public/insurance-model.store';
import { type RecoFlowState, recoFlowFeature } from '@vylo/onboarding/public/reco-flow.store';
import { type ProfileState, profileFeature } from '@vylo/profile/public/profile.store';
import { endLostRequests, endRequests, mapFields } from './session/lost-requests';
import { startOverForAnotherUser } from './session/start-over';

/** Slices that the first screens read. Every other slice comes with the second wave, or with its pages. */
export interface RootState {
  app: CoreState;
  router: RouterReducerState;
  sharedAuth: SharedAuthState;
  lockScreen: LockScreenState;
  loginFaster: LoginFasterState;
  profile: ProfileState;
  layout: LayoutState;
  insuranceModel: InsuranceModelState;
  pushNotification: PushNotificationState;
  recoFlow: RecoFlowState;
}

export const rootReducers: ActionReducerMap<RootState> = {
  app: coreFeature.reducer,
  router: routerReducer,
  sharedAuth: sharedAuthFeature.reducer,
  lockScreen: lockScreenFeature.reducer,
  loginFaster: loginFasterFeature.reducer,
  profile: profileFeature.reducer,
  layout: layoutFeature.reducer,
  insuranceModel: insuranceModelFeature.reducer,
  pushNotification: pushNotificationFeature.reducer,
  recoFlow: recoFlowFeature.reducer,
};

export const metaReducers: MetaReducer<RootState>[] = [startOverForAnotherUser, endLostRequests];

/**
 * A reducer that fails would end the store: no tap would lead anywhere until the app is started anew. So its slice
 * stays as it was, but what it waits for counts as failed.
 */
const surviveErrors = (reducer: ActionReducer<unknown>) => (slice: unknown, action: Action) => {
  try {
    return reducer(slice, action);
  } catch (error) {
    if (slice === undefined) throw error;
    logger.error(`A slice cannot take in ${action.type}`, error);
    const ended = endRequests(requestFailed)(slice) as object;
    // Some slices wait with a flag of their own.
    return 'loading' in ended ? { ...ended, loading: false } : ended;
  }
};

/** Each slice on its own, also those that come later: no other one misses anything. */
export const reducerFactory = <S>(reducers: ActionReducerMap<S>): ActionReducer<S> =>
  combineReducers(mapFields(reducers, (reducer) => surviveErrors(reducer as ActionReducer<unknown>)));
