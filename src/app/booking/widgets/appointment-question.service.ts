import { Injectable, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { selectEntities } from '@vylo/dossier/public/dossier.selectors';
import { injectEntryName } from '@vylo/dossier/widgets/entry-card';
import { CONFIRM_MODAL_ID } from '@vylo/ui/modals/confirm-modal.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import type { Observable } from 'rxjs';
import { filter, map, takeUntil, tap } from 'rxjs/operators';
import type { AppointmentDeleteMode } from '../public/medicosearch-booking';

/** Asks before an appointment is given up, and names it. Gives only a yes. */
@Injectable({ providedIn: 'root' })
export class AppointmentQuestionService {
  private readonly entries$ = inject(Store).select(selectEntities);
  private readonly modals = inject(ModalService);
  private readonly nameOf = injectEntryName();
  private readonly questions = inject(ModalHelperService);

  ask(appointmentId: string, mode: AppointmentDeleteMode): Observable<unknown> {
    const name = this.nameOf(appointmentId);
    const answer$ =
      mode === 'CANCEL'
        ? this.questions.openConfirmCancelAppointment(name)
        : this.questions.openConfirmDeleteAppointment(name);
    // Whoever comes back to the question would give up what has been moved meanwhile.
    const changed$ = this.entries$.pipe(
      map(() => this.nameOf(appointmentId)),
      filter((now) => name !== undefined && now !== undefined && now !== name),
      tap(() => void this.modals.dismissSilently(CONFIRM_MODAL_ID)),
    );
    return answer$.pipe(takeUntil(changed$), filter(Boolean));
  }
}
