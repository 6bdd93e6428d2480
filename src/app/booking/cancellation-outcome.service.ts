import { Injectable, inject } from '@angular/core';
import { type Action, Store } from '@ngrx/store';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { selectUrl } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { AppointmentDeleteMode } from './public/medicosearch-booking';

/** Tells what became of a cancellation. */
@Injectable({ providedIn: 'root' })
export class CancellationOutcomeService {
  private readonly texts = injectTexts();
  private readonly url = inject(Store).selectSignal(selectUrl);

  /** Who still looks at the appointment gets a page in its place. In the dossier, and elsewhere, a message is enough. */
  tell(
    outcome: 'succeeded' | 'failed',
    { id, mode = 'CANCEL' }: { id: string; mode?: AppointmentDeleteMode },
    openPage: Action,
  ): Action {
    if (decodeURIComponent(this.url()).includes(`/detail/${id}`)) return openPage;
    const message = this.texts().doctor.appointment.modal.delete[outcome][mode];
    const notify = outcome === 'succeeded' ? notifySuccess : notifyError;
    return notify({ message, duration: ToastDuration.LONG });
  }
}
