import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { CancellationService } from '@vylo/booking/widgets/cancellation.service';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { type Failure, failureOf } from '@vylo/core/request/failure';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { phoneInText } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { injectNamedMessage } from '@vylo/dossier/widgets/entry-card';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { concatMap, exhaustMap, filter, map, mergeMap, switchMap } from 'rxjs/operators';
import type { AssistanceCase } from '../public/assistance-case';
import { TelemedicineAppointmentService } from '../public/telemedicine-appointment.service';
import { telemedicineNumber } from '../public/telemedicine-number';
import { TelemedicineActions } from '../public/telemedicine.actions';
import {
  selectAppointment,
  selectEditAppointmentResponse,
  selectSendAppointmentResponse,
} from '../public/telemedicine.store';

/** Calls from the telemedicine centre: offered, booked, moved, cancelled. */
@Injectable()
export class TelemedicineEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointmentService = inject(TelemedicineAppointmentService);
  private readonly cancellation = inject(CancellationService);
  private readonly texts = injectTexts();
  private readonly store = inject(Store);
  private readonly isShown = injectIsShown();
  private readonly named = injectNamedMessage();
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly booking = this.store.selectSignal(selectSendAppointmentResponse);
  private readonly change = this.store.selectSignal(selectEditAppointmentResponse);
  private readonly shown = this.store.selectSignal(selectAppointment);

  readonly getAppointmentSlots$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TelemedicineActions.getCallbackAppointments,
        TelemedicineActions.editAppointmentPageEntered,
        TelemedicineActions.timeSlotsResumed,
      ),
      switchMap(({ type }) =>
        this.appointmentService.getTelemedicineAppointmentSlots().pipe(
          tryAgainLater(type === TelemedicineActions.timeSlotsResumed.type),
          map((data) => TelemedicineActions.getCallbackAppointmentsSuccess({ data })),
          mapErrorToFailure(TelemedicineActions.getCallbackAppointmentsFailed),
        ),
      ),
    ),
  );

  readonly getAppointmentById$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TelemedicineActions.viewAppointmentPageEntered,
        TelemedicineActions.editAppointmentPageEntered,
        TelemedicineActions.appointmentPageResumed,
      ),
      switchMap(({ type, appointmentId }) =>
        this.appointmentService.getAppointmentById(appointmentId).pipe(
          tryAgainLater(type === TelemedicineActions.appointmentPageResumed.type),
          map((appointment) => TelemedicineActions.getAppointmentByIdSuccess({ appointment })),
          mapErrorToFailure(TelemedicineActions.getAppointmentByIdFailed),
        ),
      ),
    ),
  );

  /** Each on its own: an earlier one may still be on its way, and its page sends none twice. */
  readonly sendAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.sendAppointment),
      mergeMap(({ appointmentData }) =>
        this.appointmentService.sendTelemedicineAppointment(appointmentData).pipe(
          map((answer) =>
            TelemedicineActions.sendAppointmentSuccess({
              appointmentData,
              sendDocumentErrors: answer?.sendDocumentErrors ?? [],
            }),
          ),
          mapErrorToAction((error) =>
            TelemedicineActions.sendAppointmentFailed({ appointmentData, reason: failureOf(error) }),
          ),
        ),
      ),
    ),
  );

  readonly editAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.editAppointment),
      concatMap(({ appointmentData }) =>
        this.appointmentService.editAppointment(appointmentData).pipe(
          map(() => TelemedicineActions.editAppointmentSuccess({ appointmentData })),
          mapErrorToAction((error) =>
            TelemedicineActions.editAppointmentFailed({ appointmentData, reason: failureOf(error) }),
          ),
        ),
      ),
    ),
  );

  /** Whoever has left the page would wait for a call that does not come, or at the wrong time. */
  readonly tellOutcome$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TelemedicineActions.sendAppointmentSuccess,
        TelemedicineActions.sendAppointmentFailed,
        TelemedicineActions.editAppointmentSuccess,
        TelemedicineActions.editAppointmentFailed,
      ),
      filter(({ appointmentData }) => !this.isWaitedFor(appointmentData)),
      map((answer) => {
        const texts = this.texts().telemedicine.appointments;
        const sent = { type: 'TELEMEDICINE_APPOINTMENT', ...answer.appointmentData } as const;
        switch (answer.type) {
          case TelemedicineActions.sendAppointmentSuccess.type:
            return notifySuccess({ message: this.named(sent, texts.created) });
          case TelemedicineActions.editAppointmentSuccess.type:
            return notifySuccess({ message: this.named(sent, texts.modified) });
          case TelemedicineActions.sendAppointmentFailed.type: {
            const message = answer.reason === 'refused' ? texts.creationFailedLead : texts.creationUnclear;
            return notifyError({ message: this.named(sent, message) });
          }
          case TelemedicineActions.editAppointmentFailed.type: {
            const message = answer.reason === 'refused' ? texts.modifyFailedLead : texts.modifyUnclear;
            // The new time may not be true.
            return notifyError({ message: this.named({ id: sent.id }, message) });
          }
        }
      }),
    ),
  );

  readonly showCancelConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.cancelAppointmentClicked),
      exhaustMap(({ appointmentId }) =>
        this.cancellation
          .ask(appointmentId, 'CANCEL', { type: 'TELEMEDICINE_APPOINTMENT', ...this.shown().data })
          .pipe(map(() => TelemedicineActions.deleteAppointmentConfirmed({ appointmentId, mode: 'CANCEL' }))),
      ),
    ),
  );

  readonly showDeleteConfirmDialog$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentClicked),
      exhaustMap(({ appointmentId }) =>
        this.cancellation
          .ask(appointmentId, 'REMOVE', { type: 'TELEMEDICINE_APPOINTMENT', ...this.shown().data })
          .pipe(map(() => TelemedicineActions.deleteAppointmentConfirmed({ appointmentId, mode: 'REMOVE' }))),
      ),
    ),
  );

  /** Each on its own: a second cancellation must not stop the first. */
  readonly deleteAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentConfirmed),
      mergeMap(({ appointmentId, mode }) =>
        this.appointmentService.deleteAppointment(appointmentId).pipe(
          map(() => TelemedicineActions.deleteAppointmentSuccess({ appointmentId, mode })),
          mapErrorToAction((error) =>
            TelemedicineActions.deleteAppointmentFailed({ appointmentId, mode, reason: failureOf(error) }),
          ),
        ),
      ),
    ),
  );

  readonly deleteAppointmentSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentSuccess),
      map(({ appointmentId: id, mode }) =>
        this.cancellation.tell('succeeded', { id, mode }, resultPage({ status: 'success' })),
      ),
    ),
  );

  readonly deleteAppointmentFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TelemedicineActions.deleteAppointmentFailed),
      map(({ appointmentId: id, mode, reason }) => {
        const { cancelRefused } = this.texts().telemedicine.appointments;
        const number = phoneInText(telemedicineNumber(this.insurance()));
        // What is said of other appointments leads to practices and pharmacies.
        const message = reason === 'refused' && mode === 'CANCEL' ? `${cancelRefused} ${number}` : undefined;
        return this.cancellation.tell(
          reason,
          { id, mode, message },
          resultPage({ status: 'failure', reason }),
        );
      }),
    ),
  );

  private isWaitedFor(call: AssistanceCase): boolean {
    const page = { '/telemedicine/main': this.booking(), '/telemedicine/edit': this.change() };
    return Object.entries(page).some(([path, { data }]) => data === call && this.isShown(path));
  }
}

const resultPage = (query: { status: 'success' | 'failure'; reason?: Failure }) =>
  go({ path: ['/telemedicine/delete'], query });
