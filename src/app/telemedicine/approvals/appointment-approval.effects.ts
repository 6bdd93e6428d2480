import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, type ActionCreator, Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { openOutside } from '@vylo/core/device/open-outside';
import { tryAgainLater } from '@vylo/core/device/resumed';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { environment } from '@vylo/core/settings/environment';
import { go, notifyError } from '@vylo/core/store/core.actions';
import { parseInternalLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectDataManagement, selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { type Observable, of, throwError } from 'rxjs';
import { catchError, exhaustMap, filter, first, map, switchMap, tap, timeout } from 'rxjs/operators';
import type { AppointmentApproval } from '../public/appointment-approval';
import {
  AppointmentApprovalActions,
  AppointmentApprovalScheduleActions,
} from '../public/appointment-approval.actions';
import { AppointmentApprovalService } from '../public/appointment-approval.service';
import {
  selectRedirectAfterConsentGiven,
  selectSelectedAppointmentApproval,
} from '../public/appointment-approval.store';
import { selectAppointmentApprovalScheduleState } from '../public/appointment-approval-schedule.store';

const ROOT = '/appointment-approval';
const OVERVIEW = `${ROOT}/overview`;
const RESUMED = AppointmentApprovalActions.appointmentApprovalDetailPageResumed.type;
/** Milliseconds. Whoever closes the app before a report has left believes that Kuravo knows. */
const LONGEST_LOOK = 4000;

@Injectable()
export class AppointmentApprovalEffects {
  private readonly actions$ = inject(Actions);
  private readonly appointmentApprovalService = inject(AppointmentApprovalService);
  private readonly isShown = injectIsShown();
  private readonly store = inject(Store);
  private readonly consents = this.store.selectSignal(selectDataManagement);
  private readonly redirect = this.store.selectSignal(selectRedirectAfterConsentGiven);
  private readonly report = this.store.selectSignal(selectAppointmentApprovalScheduleState);
  private readonly selected = this.store.selectSignal(selectSelectedAppointmentApproval);
  private readonly texts = injectTexts();

  readonly redirectToNextPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AppointmentApprovalActions.appointmentApprovalStartContinueClicked),
      exhaustMap(() => this.store.select(selectIsUserKnown).pipe(first(Boolean))),
      map(() => go({ path: [this.consents()?.kuravo ? OVERVIEW : `${ROOT}/consent`] })),
    ),
  );

  /** The consent first: the guard of the next page reads it. */
  readonly giveConsent$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AppointmentApprovalActions.appointmentApprovalConsentContinueClicked),
      switchMap(() => {
        const { baseUrl, queryParams: query } = parseInternalLink(this.redirect() ?? OVERVIEW);
        return [
          ProfileActions.updateDataManagement({ kuravo: true }),
          go({ path: [baseUrl], query, extras: { replaceUrl: true } }),
        ];
      }),
    ),
  );

  readonly loadAppointmentApprovals$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        AppointmentApprovalActions.appointmentApprovalDetailPageEntered,
        AppointmentApprovalActions.appointmentApprovalDetailPageResumed,
      ),
      switchMap(({ type }) =>
        this.appointmentApprovalService.getAppointmentApprovals().pipe(
          tryAgainLater(type === RESUMED),
          map((reply) =>
            // An old list, maybe an empty one, tells nothing to those who have one already.
            reply.error === 'SYNC' && type === RESUMED
              ? AppointmentApprovalActions.loadAppointmentApprovalFailed()
              : AppointmentApprovalActions.loadAppointmentApprovalSuccess(reply),
          ),
          mapErrorToFailure(AppointmentApprovalActions.loadAppointmentApprovalFailed),
        ),
      ),
    ),
  );

  /** Only who still waits for the list wants to know. */
  readonly showSyncError$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AppointmentApprovalActions.loadAppointmentApprovalSuccess),
      filter(({ error }) => error === 'SYNC' && this.isShown(OVERVIEW)),
      map(() => go({ path: [`${ROOT}/sync-error`] })),
    ),
  );

  readonly extendAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AppointmentApprovalActions.extendAppointmentModalClicked),
      map(() => this.selected()),
      filter((approval) => approval !== null),
      exhaustMap(({ id }) =>
        this.appointmentApprovalService.extendAppointment(id).pipe(
          catchError((error: unknown) => this.find((known) => known.id === id && known.extension, error)),
          map((extendedAppointmentApproval) =>
            AppointmentApprovalActions.loadExtendAppointmentSuccess({ extendedAppointmentApproval }),
          ),
          mapErrorToFailure(AppointmentApprovalActions.loadExtendAppointmentFailed),
        ),
      ),
    ),
  );

  readonly createEmergencyAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AppointmentApprovalActions.createEmergencyAppointmentClicked),
      exhaustMap(() =>
        this.create(
          { emergency: true, extension: false, referral: false },
          (appointment) => AppointmentApprovalActions.createEmergencyAppointmentSucceeded({ appointment }),
          AppointmentApprovalActions.createEmergencyAppointmentFailed,
        ),
      ),
    ),
  );

  readonly createReferralAppointment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AppointmentApprovalActions.createReferralAppointmentClicked),
      exhaustMap(() =>
        this.create(
          { emergency: false, extension: false, referral: true },
          (appointment) => AppointmentApprovalActions.createReferralAppointmentSucceeded({ appointment }),
          AppointmentApprovalActions.createReferralAppointmentFailed,
        ),
      ),
    ),
  );

  /** The result page waits for the answer. */
  readonly showResult$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        AppointmentApprovalActions.createEmergencyAppointmentClicked,
        AppointmentApprovalActions.createReferralAppointmentClicked,
        AppointmentApprovalActions.extendAppointmentModalClicked,
      ),
      map(({ type }) => go({ path: [RESULT_PAGES[type]] })),
    ),
  );

  /** Who has left that page would believe that Kuravo knows. */
  readonly tellOfFailure$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        AppointmentApprovalActions.createEmergencyAppointmentFailed,
        AppointmentApprovalActions.createReferralAppointmentFailed,
        AppointmentApprovalActions.loadExtendAppointmentFailed,
      ),
      filter(({ type }) => !this.isShown(RESULT_PAGES[type])),
      map(() => notifyError({ message: this.texts().appointmentApproval.error.body })),
    ),
  );

  readonly callKuravo$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AppointmentApprovalActions.callKuravo),
        tap(() => openOutside(`tel:${environment.hotlines.kuravo}`)),
      ),
    { dispatch: false },
  );

  /** Only the answer may have got lost. A second try would be refused, or be a second report. */
  private find(
    isIt: (known: AppointmentApproval) => boolean,
    error?: unknown,
  ): Observable<AppointmentApproval> {
    return this.appointmentApprovalService.getAppointmentApprovals().pipe(
      map(({ appointmentApprovals }) => appointmentApprovals?.find(isIt)),
      switchMap((found) => (found ? of(found) : throwError(() => error))),
    );
  }

  private create<F extends Action>(
    kind: { emergency: boolean; extension: boolean; referral: boolean },
    toSuccess: (appointment: AppointmentApproval) => Action,
    failure: ActionCreator<string, () => F>,
  ): Observable<Action> {
    const report = this.report();
    const { startDate, specialitySelected } = report;
    if (!startDate || !specialitySelected) return of(failure());
    const zsr = specialitySelected.code;
    const request = { startDateTime: `${startDate}T00:00:00.000Z`, zsr, ...kind };
    // Kuravo may have granted the same by itself, and still has to hear of it.
    const isReported = (known: AppointmentApproval) =>
      known.zsr === zsr &&
      known.emergency === kind.emergency &&
      known.referral === kind.referral &&
      formatDate(known.startDate, DateFormat.STORE) === startDate;
    // An earlier try may have arrived although nobody heard of it. Who can't find out reports all the same.
    return this.find(isReported).pipe(
      timeout(LONGEST_LOOK),
      catchError(() => this.appointmentApprovalService.createAppointment(request)),
      catchError((error: unknown) => this.find(isReported, error)),
      switchMap((appointment) => [
        // Who began another one meanwhile keeps it.
        ...(this.report() === report ? [AppointmentApprovalScheduleActions.resetSelection()] : []),
        toSuccess(appointment),
      ]),
      mapErrorToFailure(failure),
    );
  }
}

const RESULT_PAGES = {
  [AppointmentApprovalActions.createEmergencyAppointmentClicked.type]: `${ROOT}/emergency-result`,
  [AppointmentApprovalActions.createEmergencyAppointmentFailed.type]: `${ROOT}/emergency-result`,
  [AppointmentApprovalActions.createReferralAppointmentClicked.type]: `${ROOT}/referral-result`,
  [AppointmentApprovalActions.createReferralAppointmentFailed.type]: `${ROOT}/referral-result`,
  [AppointmentApprovalActions.extendAppointmentModalClicked.type]: `${ROOT}/extend-appointment-result`,
  [AppointmentApprovalActions.loadExtendAppointmentFailed.type]: `${ROOT}/extend-appointment-result`,
};
