import { Injectable, inject } from '@angular/core';
import { type Action, Store } from '@ngrx/store';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { selectUrl } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { CancellationFailure } from './cancellation-failure';
import type { AppointmentDeleteMode } from './medicosearch-booking';

/** The end of every cancellation, wherever the appointment had been booked. */
@Injectable({ providedIn: 'root' })
export class CancellationOutcomeService {
  private readonly texts = injectTexts();
  private readonly url = inject(Store).selectSignal(selectUrl);

  /** Who still looks at the appointment gets a page in its place. In the dossier, and elsewhere, a message is enough. */
  tell(
    outcome: 'succeeded' | CancellationFailure,
    { id, mode = 'CANCEL' }: { id: string; mode?: AppointmentDeleteMode },
    openPage: Action,
  ): Action {
    if (this.isShown(id)) return openPage;
    const texts = this.texts().doctor.appointment.modal.delete;
    const notify = outcome === 'succeeded' ? notifySuccess : notifyError;
    return notify({ message: texts[outcome][mode], duration: ToastDuration.LONG });
  }

  /** Whether the user still looks at the appointment. */
  isShown(id: string): boolean {
    const [path = ''] = (this.url() ?? '').split('?');
    return path.split('/').map(decodeURIComponent).includes(id);
  }
}
