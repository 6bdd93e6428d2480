import { type Signal, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { FormControl, FormGroup } from '@angular/forms';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import { SESSION_LOST, SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { TelemedicineActions } from '../public/telemedicine.actions';
import { selectSendAppointmentResponse } from '../public/telemedicine.store';

type CallForm = FormGroup<{
  additionalComment: FormControl<string>;
  appointmentHolder: FormControl<AppointmentHolderValue>;
}>;

/** Whoever is in the middle of a booking when the session ends finds it again after the next login. */
export function keepCallDraft(form: CallForm, assessmentId: Signal<string | null>): void {
  const store = inject(Store);
  const outcome = store.selectSignal(selectSendAppointmentResponse);
  inject(Actions)
    .pipe(ofType(...SESSION_LOST, SharedAuthActions.userSessionExpired), takeUntilDestroyed())
    .subscribe(() => {
      const { data, success, error } = outcome();
      // Whom the call is about may not even be known yet.
      const isUntouched = form.pristine && !data;
      if (success || isUntouched) return;
      const isUnclear = Boolean(data) && error !== 'refused';
      const draft = { ...form.getRawValue(), assessmentId: assessmentId(), isUnclear };
      store.dispatch(TelemedicineActions.bookingInterrupted({ draft }));
    });
}
