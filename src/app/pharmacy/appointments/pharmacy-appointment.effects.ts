import { HttpErrorResponse, HttpStatusCode } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { CancellationService } from '@vylo/booking/widgets/cancellation.service';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { RoutingStateService, lastTabOf } from '@vylo/core/navigation/routing-state.service';
import { type Failure, failureOf } from '@vylo/core/request/failure';
import { refusalCode } from '@vylo/core/request/refusal-code';
import { backAnimated, go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { injectNamedMessage } from '@vylo/dossier/widgets/entry-card';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { throwError } from 'rxjs';
import {
  catchError,
  concatMap,
  exhaustMap,
  filter,
  map,
  mergeMap,
  startWith,
  switchMap,
} from 'rxjs/operators';
import { isAt } from '../public/pharmacy-appointment';
import { PharmacyAppointmentActions } from '../public/pharmacy-appointment.actions';
import { selectAppointmentRequestState } from '../public/pharmacy-appointment.store';
import { PharmacyAppointmentService } from './pharmacy-appointment.service';

const RESULT = '/pharmacy-appointment/book-appointment';

/** Appointments at pharmacies: looked at, changed, cancelled. */
@Injectable()
export class PharmacyAppointmentEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointments = inject(PharmacyAppointmentService);
  private readonly cancellation = inject(CancellationService);
  private readonly isShown = injectIsShown();
  private readonly named = injectNamedMessage();
  private readonly shown = inject(Store).selectSignal(selectAppointmentRequestState);
  private readonly questions = inject(ModalHelperService);
  private readonly texts = injectTexts();
  private readonly visited = inject(RoutingStateService);

  readonly loadDetailAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.detailPageLoaded, PharmacyAppointmentActions.detailPageResumed),
      switchMap(({ type, appointmentId }) =>
        this.actions$.pipe(
          ofType(PharmacyAppointmentActions.modifyAppointmentSucceeded),
          filter(({ appointment }) => appointment.id === appointmentId),
          startWith(null),
          // An answer that is on its way may be older than the change.
          switchMap(() =>
            this.appointments.getAppointment(appointmentId).pipe(
              tryAgainLater(type === PharmacyAppointmentActions.detailPageResumed.type),
              map((appointment) =>
                PharmacyAppointmentActions.loadDetailAppointmentSucceeded({ appointment }),
              ),
              mapErrorToFailure(PharmacyAppointmentActions.loadDetailAppointmentFailed),
            ),
          ),
        ),
      ),
    ),
  );

  // Changes

  readonly modifyAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.modifyAppointmentClicked),
      concatMap(({ appointmentId, startDateTime, comment }) =>
        this.modify(appointmentId, startDateTime, comment).pipe(
          map((appointment) => PharmacyAppointmentActions.modifyAppointmentSucceeded({ appointment })),
          mapErrorToAction((error) =>
            PharmacyAppointmentActions.modifyAppointmentFailed({
              appointmentId,
              reason: whyUnchanged(error, Boolean(startDateTime)),
            }),
          ),
        ),
      ),
    ),
  );

  readonly openSuccessPageOnEdit$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.modifyAppointmentSucceeded),
      map(({ appointment }) => {
        // The dossier may still know the old time.
        const entry = { type: 'PHARMACY_APPOINTMENT', ...appointment } as const;
        return this.tell(
          appointment.id,
          go({ path: [RESULT, 'success', appointment.id], query: { mode: 'edit' } }),
          notifySuccess({ message: this.named(entry, this.texts().pharmacy.book.edit.lead) }),
        );
      }),
    ),
  );

  readonly openFailurePageOnEdit$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.modifyAppointmentFailed),
      map(({ appointmentId, reason }) => {
        const { common, pharmacy } = this.texts();
        const messages = {
          slotGone: pharmacy.book.editFailed.lead,
          tooLate: pharmacy.appointment.tooLate,
          refused: pharmacy.book.editFailed.lead,
          noAnswer: common.appointments.bookingUnanswered,
        };
        return this.tell(
          appointmentId,
          go({
            path: [RESULT, 'failed'],
            query: { mode: reason === 'refused' ? 'edit' : reason, id: appointmentId },
          }),
          notifyError({ message: this.named({ id: appointmentId }, messages[reason]) }),
        );
      }),
    ),
  );

  readonly confirmBack$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.backButtonWithoutSavingClicked),
      exhaustMap(() => this.questions.openConfirmDiscardChanges()),
      filter(Boolean),
      concatMap(() => [
        PharmacyAppointmentActions.changesWithdrawn(),
        backAnimated({ path: [lastTabOf(this.visited.getHistory())] }),
      ]),
    ),
  );

  // Cancellations

  readonly showCancelConfirmModal$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.cancelAppointmentClicked),
      exhaustMap(({ appointmentId }) =>
        this.cancellation
          .ask(appointmentId, 'CANCEL', { type: 'PHARMACY_APPOINTMENT', ...this.shown().data })
          .pipe(
            map(() => PharmacyAppointmentActions.deleteConfirmedClicked({ appointmentId, mode: 'CANCEL' })),
          ),
      ),
    ),
  );

  readonly showDeleteConfirmModal$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.deleteAppointmentClicked),
      exhaustMap(({ appointmentId }) =>
        this.cancellation
          .ask(appointmentId, 'REMOVE', { type: 'PHARMACY_APPOINTMENT', ...this.shown().data })
          .pipe(
            map(() => PharmacyAppointmentActions.deleteConfirmedClicked({ appointmentId, mode: 'REMOVE' })),
          ),
      ),
    ),
  );

  /** Each on its own: a second cancellation must not stop the first. */
  readonly deleteAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.deleteConfirmedClicked),
      mergeMap(({ appointmentId, mode }) =>
        this.appointments.deleteAppointment(appointmentId).pipe(
          map(() => PharmacyAppointmentActions.deleteAppointmentSucceeded({ appointmentId, mode })),
          mapErrorToAction((error) =>
            PharmacyAppointmentActions.deleteAppointmentFailed({
              appointmentId,
              mode,
              reason: failureOf(error),
            }),
          ),
        ),
      ),
    ),
  );

  readonly redirectAfterDeletion$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.deleteAppointmentSucceeded),
      map(({ appointmentId, mode }) =>
        this.cancellation.tell(
          'succeeded',
          { id: appointmentId, mode },
          go({ path: [RESULT, 'success', appointmentId], query: { mode: 'delete' } }),
        ),
      ),
    ),
  );

  readonly redirectAfterDeletionFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PharmacyAppointmentActions.deleteAppointmentFailed),
      map(({ appointmentId, mode, reason }) =>
        this.cancellation.tell(
          reason,
          { id: appointmentId, mode },
          go({
            path: [RESULT, 'failed'],
            query: { mode: reason === 'refused' ? 'deleteRefused' : reason },
          }),
        ),
      ),
    ),
  );

  private modify(id: string, startDateTime: string | null, comment: string | null) {
    return this.appointments.modifyAppointment(id, { startDateTime, comment }).pipe(
      catchError((refusal: unknown) => {
        const refuse = () => throwError(() => refusal);
        if (whyUnchanged(refusal, startDateTime !== null) !== 'slotGone') return refuse();
        // The appointment itself may have taken the slot, and only the answer got lost.
        return this.appointments.getAppointment(id).pipe(
          catchError(refuse),
          switchMap((known) =>
            isAt(known, startDateTime)
              ? this.appointments.modifyAppointment(id, { startDateTime: null, comment })
              : refuse(),
          ),
        );
      }),
    );
  }

  private tell(appointmentId: string, openPage: ReturnType<typeof go>, message: Action): Action {
    return this.isShown('/', appointmentId) ? go({ ...openPage, anew: true }) : message;
  }
}

/** The pharmacy wants to know a day before. */
const isTooLate = (error: unknown): boolean => refusalCode(error) === 'TOO_LATE_TO_CHANGE';
const isConflict = (error: unknown): boolean =>
  error instanceof HttpErrorResponse && error.status === HttpStatusCode.Conflict;

function whyUnchanged(error: unknown, isMoved: boolean): 'slotGone' | 'tooLate' | Failure {
  if (isTooLate(error)) return 'tooLate';
  return isMoved && isConflict(error) ? 'slotGone' : failureOf(error);
}
