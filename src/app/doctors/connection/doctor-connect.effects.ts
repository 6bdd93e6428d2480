import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { failureOf } from '@vylo/core/request/failure';
import { environment } from '@vylo/core/settings/environment';
import { go } from '@vylo/core/store/core.actions';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectAccountId } from '@vylo/identity/public/shared-auth.store';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { EMPTY, type Observable, interval, timer } from 'rxjs';
import {
  catchError,
  defaultIfEmpty,
  exhaustMap,
  filter,
  map,
  mergeMap,
  skip,
  switchMap,
  take,
  takeUntil,
  throwIfEmpty,
} from 'rxjs/operators';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import { DoctorConnectService } from '../public/doctor-connect.service';
import {
  type DoctorConnection,
  DoctorConnectionState,
  DoctorConnectionType,
  type HealthProvider,
} from '../public/health-provider';
import { getConnectableName } from '../public/provider-rules';

export const CONNECTION_POLLING_INTERVAL = 4000 * environment.waitTimeFactor;
export const CONNECTION_POLLING_LIMIT = 20000 * environment.waitTimeFactor;

const connectIdOf = ({ id, extensions }: HealthProvider) => extensions?.doctorConnect?.connectId ?? id;

/** Asks for connections, waits for the practice's answer, and ends connections. */
@Injectable()
export class DoctorConnectEffects {
  private readonly actions$ = inject(Actions);
  private readonly connections = inject(DoctorConnectService);
  private readonly questions = inject(ModalHelperService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly connectWithDoctor$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorConnectActions.connectWithDoctorClicked),
      switchMap(({ doctor }) =>
        this.connections.connectDoctor(connectIdOf(doctor)).pipe(
          catchError((error: unknown) => this.findConnection(connectIdOf(doctor), error)),
          map((connection) => DoctorConnectActions.connectWithDoctorSuccess({ doctor, connection })),
          mapErrorToAction(() => DoctorConnectActions.connectWithDoctorFailed({ doctorId: doctor.id })),
        ),
      ),
    ),
  );

  readonly startPolling$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorConnectActions.connectWithDoctorSuccess),
      switchMap(({ doctor }) =>
        interval(CONNECTION_POLLING_INTERVAL).pipe(
          switchMap(() =>
            // The next read may work.
            this.connections.getDoctorConnectionInfo(connectIdOf(doctor)).pipe(catchError(() => EMPTY)),
          ),
          filter(({ status }) => status !== DoctorConnectionState.PROCESSING),
          take(1),
          map((connection) => DoctorConnectActions.connectWithDoctorFinished({ doctor, connection })),
          takeUntil(timer(CONNECTION_POLLING_LIMIT)),
          defaultIfEmpty(DoctorConnectActions.connectWithDoctorTimedOut({ doctorId: doctor.id })),
          // Whoever logs in next did not ask.
          takeUntil(this.store.select(selectAccountId).pipe(skip(1))),
        ),
      ),
    ),
  );

  readonly showDisconnectConfirmationPrompt$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorConnectActions.disconnectFromDoctorClicked),
      exhaustMap(({ doctor }) =>
        this.askWhetherToDisconnect(doctor).pipe(
          filter(Boolean),
          map(() => DoctorConnectActions.disconnectFromDoctorConfirmClicked({ doctor })),
        ),
      ),
    ),
  );

  readonly executeDisconnect$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorConnectActions.disconnectFromDoctorConfirmClicked),
      map(({ doctor }) => ({ doctorId: doctor.id, connectId: connectIdOf(doctor) })),
      mergeMap((ended) =>
        this.connections.disconnectDoctor(ended.connectId).pipe(
          map(() => DoctorConnectActions.disconnectFromDoctorSucceeded(ended)),
          mapErrorToAction((error) =>
            DoctorConnectActions.disconnectFromDoctorFailed({
              doctorId: ended.doctorId,
              reason: failureOf(error),
            }),
          ),
        ),
      ),
    ),
  );

  readonly goToStatusPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        DoctorConnectActions.connectWithDoctorClicked,
        DoctorConnectActions.disconnectFromDoctorConfirmClicked,
      ),
      map(({ type, doctor }) => {
        const page = type === DoctorConnectActions.connectWithDoctorClicked.type ? 'sent' : 'disconnect';
        return go({ path: ['/doctor/list', doctor.id, 'connection', page] });
      }),
    ),
  );

  /** The practice may have been asked, and only the answer got lost. */
  private findConnection(connectId: string, error: unknown): Observable<DoctorConnection> {
    return this.connections.getDoctorConnectionInfo(connectId).pipe(
      filter(
        ({ status }) =>
          status === DoctorConnectionState.PROCESSING || status === DoctorConnectionState.CONNECTED,
      ),
      throwIfEmpty(() => error),
    );
  }

  private askWhetherToDisconnect(doctor: HealthProvider) {
    const { common, doctor: texts } = this.texts();
    const { modalLeadDoctor, modalLeadOrg, modalConfirm } = texts.connect.disconnect;
    const isWithDoctor =
      doctor.extensions?.doctorConnect?.connection?.connectionType === DoctorConnectionType.DOCTOR;
    return this.questions.ask({
      title: texts.detail.stopSharing,
      lead: fillPlaceholders(isWithDoctor ? modalLeadDoctor : modalLeadOrg, {
        name: getConnectableName(doctor),
      }),
      confirm: modalConfirm,
      cancel: common.actions.cancel,
      danger: true,
    });
  }
}
