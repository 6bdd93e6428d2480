/** One backend call as a slice keeps it. At most one of loading, success and a set error holds. */
export interface RequestState<T> {
  readonly data: T;
  readonly loading: boolean;
  readonly success: boolean;
  readonly error: unknown;
}

/** Stored when a call failed and nobody said how. Not a text: those are shown. */
const UNKNOWN_FAILURE = true;

export function initialRequestState<T>(): RequestState<T | undefined>;
export function initialRequestState<T>(data: T): RequestState<T>;
export function initialRequestState<T>(data?: T): RequestState<T | undefined> {
  return { data, loading: false, success: false, error: undefined };
}

export const requestLoading = <T>(state: RequestState<T>, data: T = state.data): RequestState<T> => ({
  data,
  loading: true,
  success: false,
  error: undefined,
});

export const requestSucceeded = <T>(state: RequestState<T>, data: T = state.data): RequestState<T> => ({
  data,
  loading: false,
  success: true,
  error: undefined,
});

export const requestFailed = <T>(
  state: RequestState<T>,
  error: unknown = UNKNOWN_FAILURE,
): RequestState<T> => ({
  data: state.data,
  loading: false,
  success: false,
  error,
});

/** Back to "nothing asked yet"; the data stays. */
export const requestReset = <T>(state: RequestState<T>): RequestState<T> => ({
  data: state.data,
  loading: false,
  success: false,
  error: undefined,
});
