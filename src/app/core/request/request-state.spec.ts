import {
  initialRequestState,
  requestFailed,
  requestLoading,
  requestReset,
  requestSucceeded,
} from './request-state';

const loaded = Object.freeze(requestSucceeded(initialRequestState<string[]>([]), ['a']));

it.each([
  ['loading keeps what is known', requestLoading(loaded), { data: ['a'], loading: true }],
  ['loading may start with other data', requestLoading(loaded, []), { data: [], loading: true }],
  [
    'success without data keeps what it was asked for',
    requestSucceeded(loaded),
    { data: ['a'], success: true },
  ],
  ['a failure nobody explained is still one', requestFailed(loaded), { data: ['a'], error: true }],
  ['a failure keeps its reason', requestFailed(loaded, '404'), { data: ['a'], error: '404' }],
  ['a reset keeps the data', requestReset(loaded), { data: ['a'] }],
])('%s', (_name, state, expected) => {
  expect(state).toEqual({ loading: false, success: false, error: undefined, ...expected });
});
