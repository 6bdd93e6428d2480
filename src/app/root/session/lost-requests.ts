import type { Action, ActionReducer } from '@ngrx/store';
import { type RequestState, requestReset } from '@vylo/core/request/request-state';
import { SESSION_LOST } from '@vylo/identity/public/shared-auth.store';

const TYPES: readonly string[] = SESSION_LOST.map(({ type }) => type);

/** A request that loses its session ends without an answer: no slice, not even one of a feature, waits for it. */
export const endLostRequests =
  <S extends object>(reducer: ActionReducer<S>): ActionReducer<S> =>
  (state, action: Action) =>
    reducer(
      state && TYPES.includes(action.type) ? mapFields(state, endRequests(requestReset)) : state,
      action,
    );

/** Ends what a slice waits for in this way. */
export const endRequests =
  (end: typeof requestReset) =>
  (slice: unknown): unknown =>
    isObject(slice) ? mapFields(slice, (field) => (isOnItsWay(field) ? end(field) : field)) : slice;

const isOnItsWay = (value: unknown): value is RequestState<unknown> =>
  isObject(value) && 'success' in value && 'loading' in value && value.loading === true;

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

export const mapFields = <T extends object>(fields: T, map: (value: unknown) => unknown): T =>
  Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, map(value)])) as T;
