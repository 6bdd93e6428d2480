import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';

/**
 * The appointment that is looked at. While it is being cancelled it loads, so that nobody taps again.
 * Success without data: it no longer exists.
 */
export type AppointmentRequest<T> = RequestState<T | undefined>;

/** Nothing of the one before: its title would show, and its buttons would act on it. */
export const appointmentLoading = <T>(): AppointmentRequest<T> => requestLoading(initialRequestState<T>());

/** An answer may be older than a cancellation: what is being cancelled, or is gone, does not come back by it. */
const isLeaving = <T>({ data, loading, success }: AppointmentRequest<T>): boolean =>
  data ? loading : success;

/**
 * Also the answer for those who come back to the app: their load begins without `appointmentLoading`, so that the page
 * does not empty itself.
 */
export const appointmentLoaded = <T>(
  request: AppointmentRequest<T>,
  appointment: NoInfer<T>,
): AppointmentRequest<T> => (isLeaving(request) ? request : requestSucceeded(request, appointment));

/** Without an answer, what is there stays. */
export const appointmentNotLoaded = <T>(request: AppointmentRequest<T>): AppointmentRequest<T> =>
  request.loading && !request.data ? requestFailed(request) : request;

export const appointmentGone = <T>(): AppointmentRequest<T> => requestSucceeded(initialRequestState<T>());

/** The dossier cancels, too, while another appointment is looked at. */
export const changeAppointment = <T extends { id?: string }>(
  request: AppointmentRequest<T>,
  id: string,
  change: (request: AppointmentRequest<T>) => AppointmentRequest<NoInfer<T>>,
): AppointmentRequest<T> => (request.data?.id === id ? change(request) : request);

/** Some actions carry the appointment that they are about, others its id. */
type AboutAppointment = { appointmentId: string } | { appointment: { id: string } };

export const appointmentIdOf = (action: AboutAppointment): string =>
  'appointmentId' in action ? action.appointmentId : action.appointment.id;

type Shown = AppointmentRequest<{ id?: string }>;
type AppointmentOf<Request> = Request extends AppointmentRequest<infer T> ? T : never;

/**
 * What actions make of the appointment that a slice keeps in `field`:
 *
 *   const shown = appointmentIn(initialState, 'appointment');
 *   on(appointmentDetailPageEntered, shown.loadingAnew),
 *   on(cancelAppointmentFailed, shown.kept),
 */
export function appointmentIn<S extends Record<Field, Shown>, Field extends string>(
  initialState: S,
  field: Field,
) {
  const change = (state: S, to: (shown: Shown) => Shown): S => ({ ...state, [field]: to(state[field]) });
  const changeNamed =
    (to: (shown: Shown) => Shown) =>
    (state: S, action: AboutAppointment): S =>
      change(state, (shown) => changeAppointment(shown, appointmentIdOf(action), to));
  return {
    loadingAnew: (state: S): S => change(state, () => requestLoading(initialState[field])),
    /** Without an appointment: it no longer exists. */
    loaded: (state: S, { appointment }: { appointment: AppointmentOf<S[Field]> | undefined }): S =>
      change(state, (shown) => (appointment ? appointmentLoaded(shown, appointment) : appointmentGone())),
    notLoaded: (state: S): S => change(state, appointmentNotLoaded),
    gone: (state: S): S => change(state, appointmentGone),
    /** It is being cancelled or changed. */
    busy: changeNamed(requestLoading),
    cancelled: changeNamed(appointmentGone),
    kept: changeNamed(requestSucceeded),
  };
}
