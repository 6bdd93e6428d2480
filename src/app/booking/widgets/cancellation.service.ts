import { Injectable, inject } from '@angular/core';
import { type Action, Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import type { Failure } from '@vylo/core/request/failure';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { withSubject } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { selectEntities } from '@vylo/dossier/public/dossier.selectors';
import { injectEntryName } from '@vylo/dossier/widgets/entry-card';
import { CONFIRM_MODAL_ID } from '@vylo/ui/modals/confirm-modal.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import type { Observable } from 'rxjs';
import { filter, map, takeUntil, tap } from 'rxjs/operators';
import type { AppointmentDeleteMode } from '../public/medicosearch-booking';

interface Cancelled {
  id: string;
  mode?: AppointmentDeleteMode;
  /** In place of the usual one. */
  message?: string;
}

/** The beginning and the end of every cancellation, wherever the appointment had been booked. Both name it. */
@Injectable({ providedIn: 'root' })
export class CancellationService {
  private readonly entries$ = inject(Store).select(selectEntities);
  private readonly isShown = injectIsShown();
  private readonly modals = inject(ModalService);
  private readonly nameOf = injectEntryName();
  private readonly questions = inject(ModalHelperService);
  private readonly texts = injectTexts();
  /** By id: the dossier forgets an appointment with its cancellation. */
  private readonly asked = new Map<string, string | undefined>();

  /** Gives only a yes. */
  ask(id: string, mode: AppointmentDeleteMode, shown: Partial<DossierItem>): Observable<unknown> {
    const known = this.nameOf({ id });
    const read = shown.id === id && this.isShown('/', id) ? this.nameOf(shown) : known;
    // Page and dossier may know different times, and either may be old. Then no name is better than a wrong one.
    const name = known && read !== known ? undefined : read;
    const answer$ =
      mode === 'CANCEL'
        ? this.questions.openConfirmCancelAppointment(name)
        : this.questions.openConfirmDeleteAppointment(name);
    // Whoever comes back to the question would give up what has been moved meanwhile.
    const changed$ = this.entries$.pipe(
      map(() => this.nameOf({ id })),
      filter((now) => known !== undefined && now !== undefined && now !== known && now !== read),
      tap(() => void this.modals.dismissSilently(CONFIRM_MODAL_ID)),
    );
    return answer$.pipe(
      takeUntil(changed$),
      filter(Boolean),
      tap(() => this.asked.set(id, name)),
    );
  }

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
    return notify({
      message: withSubject(this.asked.get(id), message ?? usual),
      duration: ToastDuration.LONG,
    });
  }
}
