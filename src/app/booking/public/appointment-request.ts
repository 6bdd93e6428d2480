import {
  type RequestState,
  initialRequestState,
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

export const appointmentGone = <T>(): AppointmentRequest<T> => requestSucceeded(initialRequestState<T>());

/** The dossier cancels, too, while another appointment is looked at. */
export const changeAppointment = <T extends { id?: string }>(
  request: AppointmentRequest<T>,
  id: string,
  change: (request: AppointmentRequest<T>) => AppointmentRequest<NoInfer<T>>,
): AppointmentRequest<T> => (request.data?.id === id ? change(request) : request);
