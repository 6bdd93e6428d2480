import {
  initialRequestState,
  requestFailed,
  requestLoading,
  requestReset,
  requestSucceeded,
  requestsOf,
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

const request = requestsOf({ list: initialRequestState<string[]>([]), other: 0 });
const before = { list: loaded, other: 1 };

it.each([
  ['loading', request.loading('list')(before, {}), requestLoading(loaded)],
  ['loading anew', request.loadingAnew('list')(before), requestLoading(loaded, [])],
  [
    'succeeded',
    request.succeeded('list', 'found')(before, { found: ['b'] }),
    requestSucceeded(loaded, ['b']),
  ],
  ['failed', request.failed('list', 'reason')(before, { reason: '404' }), requestFailed(loaded, '404')],
])('an action that leaves a request %s changes nothing else', (_name, after, list) => {
  expect(after).toEqual({ list, other: 1 });
});
