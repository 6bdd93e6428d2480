import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { GenericAppointmentActions } from '@vylo/booking/public/generic-appointment.actions';
import { GoscheduleAppointmentActions } from '@vylo/booking/public/goschedule-appointment.actions';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { askAfter } from '@vylo/core/request/ask-after';
import { go, notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { RecentlyUsedService } from '@vylo/home/public/recently-used.service';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { type Observable, of } from 'rxjs';
import { concatMap, filter, first, map, switchMap, tap } from 'rxjs/operators';
import { DoctorConnectActions } from './doctor-connect.actions';
import { DoctorItemActions } from './doctor-item.actions';
import { selectEntities } from './doctor-item.store';
import { DoctorPageActions } from './doctor-page.actions';
import { DoctorService } from './doctor.service';
import type { HealthProvider } from './health-provider';
import { MedicalMessageActions } from './medical-message.actions';
import { getDoctorName } from './provider-labels';
import {
  getGenericBookingTypes,
  isDoctorGoscheduleBookable,
  isDoctorMedicosearchBookable,
} from './provider-rules';

/** What the pages around one doctor or practice need. */
@Injectable()
export class DoctorDetailEffects {
  private readonly actions$ = inject(Actions);
  private readonly doctors = inject(DoctorService);
  private readonly recentlyUsed = inject(RecentlyUsedService);
  private readonly store = inject(Store);
  /** What the user has just changed. */
  private readonly changes$ = this.actions$.pipe(
    ofType(
      DoctorPageActions.addFavoriteDoctorSuccess,
      DoctorPageActions.removeFavoriteDoctorSuccess,
      DoctorConnectActions.connectWithDoctorSuccess,
      DoctorConnectActions.connectWithDoctorFinished,
      DoctorConnectActions.disconnectFromDoctorSucceeded,
      MedicalMessageActions.activateMedicalMessageSucceeded,
    ),
  );
  private readonly texts = injectTexts();

  readonly loadDoctorIfNotAlreadyLoaded$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        DoctorPageActions.doctorDetailPageEntered,
        DoctorPageActions.loadDoctorRetried,
        DoctorPageActions.appointmentInfoPageEntered,
        DoctorPageActions.appointmentGoscheduleInfoPageEntered,
        DoctorPageActions.genericAppointmentInfoPageEntered,
        DoctorPageActions.appointmentWidgetPageEntered,
        DoctorConnectActions.doctorConnectionPageEntered,
        GoscheduleAppointmentActions.bookPageEntered,
      ),
      switchMap(({ type, doctorId }) =>
        this.findDoctor(doctorId).pipe(
          tap((doctor) => {
            if (type === DoctorPageActions.doctorDetailPageEntered.type) this.remember(doctor);
          }),
          map((doctor) => DoctorPageActions.loadDoctorSuccess({ doctor })),
          mapErrorToFailure(DoctorPageActions.loadDoctorFailed),
        ),
      ),
    ),
  );

  /** Who is known shows at once, but a practice may have answered meanwhile. Without a line, what is known stays. */
  readonly renewDoctor$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorPageActions.doctorDetailPageEntered, DoctorPageActions.doctorDetailPageResumed),
      concatLatestFrom(() => this.store.select(selectEntities)),
      filter(([{ doctorId }, known]) => known[doctorId] !== undefined),
      switchMap(([{ type, doctorId }]) =>
        this.doctors.getDoctor(doctorId).pipe(
          askAfter(this.changes$),
          tryAgainLater(type === DoctorPageActions.doctorDetailPageResumed.type),
          map((doctor) => DoctorPageActions.renewDoctorSuccess({ doctor })),
          mapErrorToFailure(DoctorPageActions.renewDoctorFailed),
        ),
      ),
    ),
  );

  readonly loadDoctorsInPractice$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorPageActions.loadDoctorSuccess),
      switchMap(({ doctor }) =>
        this.doctors.getDoctorsByPracticeId(doctor.organization.id).pipe(
          askAfter(this.changes$),
          map((doctorsInPractice) => DoctorItemActions.loadDoctorsInPracticeSucceeded({ doctorsInPractice })),
          mapErrorToFailure(DoctorItemActions.loadDoctorsInPracticeFailed),
        ),
      ),
    ),
  );

  readonly loadGatekeeper$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorPageActions.gatekeeperPageEntered, InsuranceModelActions.gatekeeperAfterVavurSaved),
      switchMap(({ doctorId }) =>
        this.findDoctor(doctorId).pipe(
          map((doctor) => DoctorPageActions.loadGatekeeperSuccess({ doctor })),
          mapErrorToFailure(DoctorPageActions.loadGatekeeperFailed),
        ),
      ),
    ),
  );

  /** One change after the other, so that the last one holds. */
  readonly changeFavorite$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorPageActions.addFavoriteDoctor, DoctorPageActions.removeFavoriteDoctor),
      concatMap(({ type, doctor }) =>
        type === DoctorPageActions.addFavoriteDoctor.type
          ? this.doctors.addFavoriteDoctor(doctor.id).pipe(
              map(() => DoctorPageActions.addFavoriteDoctorSuccess({ doctor })),
              mapErrorToFailure(DoctorPageActions.addFavoriteDoctorFailed),
            )
          : this.doctors.removeFavoriteDoctor(doctor.id).pipe(
              map(() => DoctorPageActions.removeFavoriteDoctorSuccess({ doctor })),
              mapErrorToFailure(DoctorPageActions.removeFavoriteDoctorFailed),
            ),
      ),
    ),
  );

  readonly favoriteAddOrRemoveFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorPageActions.addFavoriteDoctorFailed, DoctorPageActions.removeFavoriteDoctorFailed),
      map(() => notifyError({ message: this.texts().common.error.requestFailed })),
    ),
  );

  readonly goToDetail$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorPageActions.doctorCardClicked),
      map(({ doctorId }) => go({ path: ['/doctor/list', doctorId] })),
    ),
  );

  readonly startAppointmentBookingFlow$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorPageActions.bookAppointmentClicked),
      map(({ doctor }) => {
        if (isDoctorMedicosearchBookable(doctor))
          return go({ path: ['/doctor/appointment/info', doctor.id] });
        if (isDoctorGoscheduleBookable(doctor)) {
          return go({ path: ['/doctor/appointment-goschedule/info', doctor.id] });
        }
        const [flowType] = getGenericBookingTypes(doctor);
        if (flowType) return GenericAppointmentActions.genericAppointmentClicked({ flowType, id: doctor.id });
        logger.error('Book appointment start failed', new Error(`Provider ${doctor.id} is not bookable`));
        return DoctorPageActions.bookAppointmentFailed();
      }),
    ),
  );

  /** Whoever is known already shows at once. `renewDoctor$` asks for what may have changed. */
  private findDoctor(id: string): Observable<HealthProvider> {
    return this.store.select(selectEntities).pipe(
      first(),
      switchMap(({ [id]: known }) =>
        known ? of(known) : this.doctors.getDoctor(id).pipe(askAfter(this.changes$)),
      ),
    );
  }

  private remember(doctor: HealthProvider): void {
    const name = getDoctorName(doctor);
    const titles = { de: name, fr: name, it: name, en: name };
    this.recentlyUsed.setRecentlyUsedDetailItem('DOCTOR_SEARCH', doctor.id, titles);
  }
}
