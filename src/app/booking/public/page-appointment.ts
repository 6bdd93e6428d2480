import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type Selector, Store } from '@ngrx/store';
import type { AppointmentRequest } from './appointment-request';

/** The one that a page's own address names as `appointmentId`. Another one may have been opened above it. */
export function injectPageAppointment<T extends { id?: string }>(
  selectRequest: Selector<object, AppointmentRequest<T>>,
) {
  const appointmentId = inject(ActivatedRoute).snapshot.paramMap.get('appointmentId') ?? '';
  const request = inject(Store).selectSignal(selectRequest);
  const appointment = computed(() => {
    const { data } = request();
    return data?.id === appointmentId ? data : undefined;
  });
  return { appointmentId, request, appointment };
}
