import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { selectUrl } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { exhaustMap, filter, map, mergeMap, switchMap } from 'rxjs/operators';
import { TelemedicineAppointmentService } from '../public/telemedicine-appointment.service';
import { TelemedicineActions } from '../public/telemedicine.actions';

/** Calls from the telemedicine centre: offered, booked, moved, cancelled. */
@Injectable()
export class TelemedicineEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointmentService = inject(TelemedicineAppointmentService);
  private readonly questions = inject(ModalHelperService);
  private readonly texts = injectTexts();
  private readonly url = inject(Store).selectSignal(selectUrl);

  readonly getAppointmentSlots$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.getCallbackAppointments, TelemedicineActions.editAppointmentPageEntered),
      switchMap(() =>
        this.appointmentService.getTelemedicineAppointmentSlots().pipe(
          map((data) => TelemedicineActions.getCallbackAppointmentsSuccess({ data })),
          mapErrorToFailure(TelemedicineActions.getCallbackAppointmentsFailed),
        ),
      ),
    ),
  );

  readonly getAppointmentById$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.viewAppointmentPageEntered, TelemedicineActions.editAppointmentPageEntered),
      switchMap(({ appointmentId }) =>
        this.appointmentService.getAppointmentById(appointmentId).pipe(
          map((appointment) => TelemedicineActions.getAppointmentByIdSuccess({ appointment })),
          mapErrorToFailure(TelemedicineActions.getAppointmentByIdFailed),
        ),
      ),
    ),
  );

  readonly loadFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.getCallbackAppointmentsFailed, TelemedicineActions.getAppointmentByIdFailed),
      map(() => notifyError({ message: this.texts().common.error.requestFailed })),
    ),
  );

  readonly sendAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.sendAppointment),
      exhaustMap(({ appointmentData }) =>
        this.appointmentService.sendTelemedicineAppointment(appointmentData).pipe(
          map(({ sendDocumentErrors = [] }) =>
            TelemedicineActions.sendAppointmentSuccess({ sendDocumentErrors }),
          ),
          mapErrorToFailure(TelemedicineActions.sendAppointmentFailed),
        ),
      ),
    ),
  );

  readonly editAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.editAppointment),
      exhaustMap(({ appointmentData }) =>
        this.appointmentService.editAppointment(appointmentData).pipe(
          map(() => TelemedicineActions.editAppointmentSuccess()),
          mapErrorToFailure(TelemedicineActions.editAppointmentFailed),
        ),
      ),
    ),
  );

  readonly showCancelConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.cancelAppointmentClicked),
      exhaustMap(({ appointmentId }) =>
        this.questions.openConfirmCancelAppointment().pipe(
          filter(Boolean),
          map(() => TelemedicineActions.deleteAppointmentConfirmed({ appointmentId })),
        ),
      ),
    ),
  );

  readonly showDeleteConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentClicked),
      exhaustMap(({ appointmentId }) => {
        const { actions, modal } = this.texts().common;
        return this.questions
          .ask({
            title: actions.deleteAppointment,
            lead: modal.deleteAppointment.areYouSureDeleteAppointment,
            confirm: actions.delete,
            cancel: actions.cancel,
            danger: true,
          })
          .pipe(
            filter(Boolean),
            map(() => TelemedicineActions.deleteAppointmentConfirmed({ appointmentId })),
          );
      }),
    ),
  );

  /** Each on its own: a second cancellation must not stop the first. */
  readonly deleteAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentConfirmed),
      mergeMap(({ appointmentId }) =>
        this.appointmentService.deleteAppointment(appointmentId).pipe(
          map(() => TelemedicineActions.deleteAppointmentSuccess({ appointmentId })),
          mapErrorToAction(() => TelemedicineActions.deleteAppointmentFailed({ appointmentId })),
        ),
      ),
    ),
  );

  readonly deleteAppointmentSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentSuccess),
      map(({ appointmentId }) =>
        this.showOutcome(
          appointmentId,
          'success',
          notifySuccess({ message: this.texts().common.appointments.delete.title }),
        ),
      ),
    ),
  );

  readonly deleteAppointmentFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentFailed),
      map(({ appointmentId }) =>
        this.showOutcome(
          appointmentId,
          'failure',
          notifyError({ message: this.texts().common.appointments.deleteFailed.title }),
        ),
      ),
    ),
  );

  /** Who still looks at the call-back gets a page in its place. In the dossier, and elsewhere, a message is enough. */
  private showOutcome(appointmentId: string, status: 'success' | 'failure', message: Action): Action {
    const isInView = decodeURIComponent(this.url()).includes(`/telemedicine/view/${appointmentId}`);
    return isInView ? go({ path: ['/telemedicine/delete'], query: { status } }) : message;
  }
}
