import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { mergeMap } from 'rxjs/operators';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { BOOKING_HUB } from '../public/flow-engine.store';
import { GenericBookingRegistry } from '../public/generic-booking-registry';
import { SelectBookingFlowActions } from '../public/select-booking-flow.actions';
import { selectSelectedDoctor } from '../public/select-booking-flow.store';

/** Hands the chosen doctor over to whoever books. Every way leads back to the hub. */
@Injectable()
export class SelectBookingFlowEffects {
  private readonly actions$ = inject(Actions);
  private readonly texts = injectTexts();
  private readonly doctor$ = inject(Store).select(selectSelectedDoctor);

  readonly startMedicoSearchBooking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SelectBookingFlowActions.medicoSearchBookingClicked),
      concatLatestFrom(() => this.doctor$),
      mergeMap(([, doctor]): Action[] =>
        doctor
          ? [
              DoctorPageActions.appointmentPageEnteredFromExternalPage({
                initialRoute: BOOKING_HUB,
                buttonLabel: this.texts().common.actions.toAppointmentOverview,
              }),
              go({ path: ['/doctor/appointment/booking', doctor.id] }),
            ]
          : [],
      ),
    ),
  );

  readonly startGenericBooking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SelectBookingFlowActions.genericBookingClicked),
      concatLatestFrom(() => this.doctor$),
      mergeMap(([{ flowType }, doctor]) =>
        doctor
          ? [
              FlowEngineActions.flowStarted({
                flowType: GenericBookingRegistry[flowType].createFlow,
                data: { practitionerId: doctor.id },
                initialRoute: BOOKING_HUB,
              }),
            ]
          : [],
      ),
    ),
  );
}
