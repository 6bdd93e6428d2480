import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type Action, type Selector, Store } from '@ngrx/store';
import { whenReturned } from '@vylo/core/device/resumed';
import type { AppointmentRequest } from './appointment-request';

/**
 * The one that a page's own address names as `appointmentId`. Another one may have been opened above it.
 * `pageEntered` loads it, `pageResumed` and `retried` do so anew.
 */
export function injectPageAppointment<T extends { id?: string }>(
  selectRequest: Selector<object, AppointmentRequest<T>>,
  pageEntered: (page: { appointmentId: string }) => Action,
  pageResumed: typeof pageEntered,
  retried = pageEntered,
) {
  const appointmentId = inject(ActivatedRoute).snapshot.paramMap.get('appointmentId') ?? '';
  const store = inject(Store);
  const request = store.selectSignal(selectRequest);
  whenReturned(() => store.dispatch(pageResumed({ appointmentId })));
  const appointment = computed(() => {
    const { data } = request();
    return data?.id === appointmentId ? data : undefined;
  });
  const load = () => store.dispatch(pageEntered({ appointmentId }));
  const retry = () => store.dispatch(retried({ appointmentId }));
  return { appointmentId, request, appointment, load, retry };
}
