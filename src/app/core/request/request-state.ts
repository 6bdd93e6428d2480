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

type RequestOf<S> = { [Field in keyof S]: S[Field] extends RequestState<unknown> ? Field : never }[keyof S];
type Data<Request> = Request extends RequestState<infer T> ? T : never;

/**
 * For actions that change one request of a slice and nothing else. The second word is what the action calls its data:
 *
 *   const request = requestsOf(initialState);
 *   on(timeslotsPageEntered, request.loading('timeslots')),
 *   on(loadTimeslotsSucceeded, request.succeeded('timeslots', 'data')),
 *   on(loadTimeslotsFailed, request.failed('timeslots')),
 */
export function requestsOf<S extends object>(initialState: S) {
  type Field = RequestOf<S>;
  const turnInto =
    (change: typeof requestLoading) =>
    <F extends Field, Word extends string = never>(field: F, data?: Word) =>
    (state: S, action: Record<NoInfer<Word>, Data<S[F]>>): S => ({
      ...state,
      [field]: change(state[field] as RequestState<unknown>, data && action[data]),
    });
  return {
    loading: turnInto(requestLoading),
    /** What was there belongs to something else, and goes. */
    loadingAnew:
      (field: Field) =>
      (state: S): S => ({
        ...state,
        [field]: requestLoading(initialState[field] as RequestState<unknown>),
      }),
    succeeded: turnInto(requestSucceeded),
    failed:
      <Word extends string = never>(field: Field, error?: Word) =>
      (state: S, action: Partial<Record<NoInfer<Word>, unknown>>): S => ({
        ...state,
        [field]: requestFailed(state[field] as RequestState<unknown>, error && action[error]),
      }),
  };
}
