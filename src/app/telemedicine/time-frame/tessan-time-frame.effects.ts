import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { backAnimated, go } from '@vylo/core/store/core.actions';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { selectResult } from '@vylo/symptomchecker/public/symptomchecker.store';
import { format } from 'date-fns/format';
import { defaultIfEmpty } from 'rxjs';
import { filter, map, mergeMap } from 'rxjs/operators';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { TessanTimeFrameService } from '../public/tessan-time-frame.service';
import { selectTessanTimeFrameState } from '../public/tessan-time-frame.store';

/** Each request goes its own way: its waiting page can be closed, and another time frame begun. */
@Injectable()
export class TessanTimeFrameEffects {
  private readonly actions$ = inject(Actions);
  private readonly tessanTimeFrameService = inject(TessanTimeFrameService);
  private readonly store = inject(Store);
  private readonly state = this.store.selectSignal(selectTessanTimeFrameState);
  private readonly assessment = this.store.selectSignal(selectResult);

  /** It says what can still be reported, and from which day on. */
  readonly loadAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TessanTimeFrameActions.emergencySelectDatePageEntered,
        TessanTimeFrameActions.referralSelectReferralPageEntered,
      ),
      map(({ assessmentId }) => SymptomcheckerActions.getAssessmentDetail({ assessmentId })),
    ),
  );

  /** Its result shows what the insurer knows. Another one that is shown by now stays. */
  readonly reloadAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TessanTimeFrameActions.createEmergencyTimeFrameSucceeded,
        TessanTimeFrameActions.createReferralTimeFrameSucceeded,
      ),
      map(({ timeframe }) => timeframe.assessmentId),
      filter((assessmentId) => this.assessment().data?.id === assessmentId),
      map((assessmentId) => SymptomcheckerActions.getAssessmentDetail({ assessmentId })),
    ),
  );

  readonly beginWithToday$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TessanTimeFrameActions.emergencySelectDatePageEntered),
      map(() => format(new Date(), DateFormat.STORE)),
      map((date) => TessanTimeFrameActions.selectStartDateClicked({ date })),
    ),
  );

  readonly showOutcome$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TessanTimeFrameActions.createEmergencyTimeFrame, TessanTimeFrameActions.createReferralTimeFrame),
      map(({ type }) => {
        const isEmergency = type === TessanTimeFrameActions.createEmergencyTimeFrame.type;
        return go({ path: [`/tessan-time-frame/${isEmergency ? 'emergency' : 'referral'}-result`] });
      }),
    ),
  );

  readonly createEmergencyTimeFrame$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TessanTimeFrameActions.createEmergencyTimeFrame),
      mergeMap(() => {
        const { assessmentId, startDateTime } = this.state();
        const request = {
          assessmentId: assessmentId ?? '',
          type: 'EMERGENCY' as const,
          startDateTime: `${startDateTime}T00:00:00.000Z`,
        };
        return this.tessanTimeFrameService.createTimeFrame(request).pipe(
          map((timeframe) => TessanTimeFrameActions.createEmergencyTimeFrameSucceeded({ timeframe })),
          mapErrorToFailure(TessanTimeFrameActions.createEmergencyTimeFrameFailed),
          defaultIfEmpty(TessanTimeFrameActions.createEmergencyTimeFrameFailed()),
        );
      }),
    ),
  );

  readonly createReferralTimeFrame$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TessanTimeFrameActions.createReferralTimeFrame),
      mergeMap(({ doctor }) => {
        const assessmentId = this.state().assessmentId ?? '';
        const request = { assessmentId, type: 'REFERRAL' as const, doctorId: doctor.id };
        return this.tessanTimeFrameService.createTimeFrame(request).pipe(
          map((timeframe) => TessanTimeFrameActions.createReferralTimeFrameSucceeded({ timeframe })),
          mapErrorToFailure(TessanTimeFrameActions.createReferralTimeFrameFailed),
          defaultIfEmpty(TessanTimeFrameActions.createReferralTimeFrameFailed()),
        );
      }),
    ),
  );

  readonly backToAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TessanTimeFrameActions.backToAssessmentClicked),
      map(() => backAnimated({ path: ['/symptomchecker/result', this.state().assessmentId ?? ''] })),
    ),
  );
}
