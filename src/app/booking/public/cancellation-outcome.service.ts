import { Injectable } from '@angular/core';
import type { Action } from '@ngrx/store';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import type { Failure } from '@vylo/core/request/failure';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import type { AppointmentDeleteMode } from './medicosearch-booking';

interface Cancelled {
  id: string;
  mode?: AppointmentDeleteMode;
  /** In place of the usual one. */
  message?: string;
}

/** The end of every cancellation, wherever the appointment had been booked. */
@Injectable({ providedIn: 'root' })
export class CancellationOutcomeService {
  private readonly texts = injectTexts();
  private readonly isShown = injectIsShown();

  /** Who still looks at the appointment gets a page in its place. In the dossier, and elsewhere, a message is enough. */
  tell(
    outcome: 'succeeded' | Failure,
    { id, mode = 'CANCEL', message }: Cancelled,
    openPage: ReturnType<typeof go>,
  ): Action {
    if (this.isShown('/', id)) return go({ ...openPage, anew: true });
    const { common, doctor } = this.texts();
    // The appointment may be cancelled all the same.
    const usual =
      outcome === 'noAnswer'
        ? common.appointments.bookingUnanswered
        : doctor.appointment.modal.delete[outcome][mode];
    const notify = outcome === 'succeeded' ? notifySuccess : notifyError;
    return notify({ message: message ?? usual, duration: ToastDuration.LONG });
  }
}
