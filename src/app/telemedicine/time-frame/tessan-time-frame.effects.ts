import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { failureOf } from '@vylo/core/request/failure';
import { backAnimated, go, notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { AssessmentService } from '@vylo/dossier/public/assessment.service';
import { injectNamedMessage } from '@vylo/dossier/widgets/entry-card';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { selectResult } from '@vylo/symptomchecker/public/symptomchecker.store';
import { EMPTY, catchError } from 'rxjs';
import { filter, map, mergeMap } from 'rxjs/operators';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { TessanTimeFrameService } from '../public/tessan-time-frame.service';
import { selectTessanTimeFrameState } from '../public/tessan-time-frame.store';

const EMERGENCY = '/tessan-time-frame/emergency-result';
const REFERRAL = '/tessan-time-frame/referral-result';

/** Each request goes its own way: its waiting page can be closed, and another time frame begun. */
@Injectable()
export class TessanTimeFrameEffects {
  private readonly actions$ = inject(Actions);
  private readonly assessments = inject(AssessmentService);
  private readonly tessanTimeFrameService = inject(TessanTimeFrameService);
  private readonly store = inject(Store);
  private readonly state = this.store.selectSignal(selectTessanTimeFrameState);
  private readonly isShown = injectIsShown();
  private readonly named = injectNamedMessage();
  private readonly texts = injectTexts();
  private readonly assessment = this.store.selectSignal(selectResult);

  /** The symptom check says what can still be reported, and from which day on. */
  readonly loadAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TessanTimeFrameActions.emergencySelectDatePageEntered,
        TessanTimeFrameActions.referralSelectReferralPageEntered,
      ),
      map(({ assessmentId }) => SymptomcheckerActions.getAssessmentDetail({ assessmentId })),
    ),
  );

  /**
   * The result of the check shows what the insurer knows, also when only the answer got lost.
   * Without a connection the result stays as it is, and so does another one that is shown by now.
   */
  readonly reloadAssessment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TessanTimeFrameActions.createEmergencyTimeFrameSucceeded,
        TessanTimeFrameActions.createReferralTimeFrameSucceeded,
        TessanTimeFrameActions.createEmergencyTimeFrameFailed,
        TessanTimeFrameActions.createReferralTimeFrameFailed,
        SymptomcheckerActions.symptomcheckerResultPageEntered,
      ),
      // Who heard nothing was sent to the result, maybe before it could be loaded.
      filter(
        ({ type }) =>
          type !== SymptomcheckerActions.symptomcheckerResultPageEntered.type ||
          this.state().timeframeRequest.error === 'noAnswer',
      ),
      map((action) => ('timeframe' in action ? action.timeframe : action).assessmentId),
      // Who has logged out meanwhile would be led to the login page.
      filter((assessmentId) => this.isInSight(assessmentId)),
      mergeMap((assessmentId) =>
        this.assessments.getAssessment(assessmentId).pipe(
          filter(() => this.isInSight(assessmentId)),
          map((assessment) => SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment })),
          catchError((error: unknown) => {
            logger.error('Could not ask what the insurer knows', error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );

  readonly showOutcome$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TessanTimeFrameActions.createEmergencyTimeFrame, TessanTimeFrameActions.createReferralTimeFrame),
      map(({ type }) =>
        go({ path: [type === TessanTimeFrameActions.createEmergencyTimeFrame.type ? EMERGENCY : REFERRAL] }),
      ),
    ),
  );

  /** Who has left that page, or reports after another check by now, would believe that the insurer knows. */
  readonly tellOfFailure$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        TessanTimeFrameActions.createEmergencyTimeFrameFailed,
        TessanTimeFrameActions.createReferralTimeFrameFailed,
      ),
      filter(
        ({ assessmentId }) =>
          assessmentId !== this.state().assessmentId || (!this.isShown(EMERGENCY) && !this.isShown(REFERRAL)),
      ),
      map(({ type, assessmentId, reason }) => {
        const { common, emergency, referral } = this.texts().tessanTimeFrame;
        const isEmergency = type === TessanTimeFrameActions.createEmergencyTimeFrameFailed.type;
        const refused = (isEmergency ? emergency : referral).error;
        const { title, lead } = reason === 'noAnswer' ? common.noAnswer : refused;
        return notifyError({ message: this.named({ id: assessmentId }, `${title}. ${lead}`) });
      }),
    ),
  );

  readonly createEmergencyTimeFrame$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TessanTimeFrameActions.createEmergencyTimeFrame),
      mergeMap(() => {
        const { assessmentId: known, startDateTime } = this.state();
        const assessmentId = known ?? '';
        const request = {
          assessmentId,
          type: 'EMERGENCY' as const,
          startDateTime: `${startDateTime}T00:00:00.000Z`,
        };
        return this.tessanTimeFrameService.createTimeFrame(request).pipe(
          map((answer) =>
            TessanTimeFrameActions.createEmergencyTimeFrameSucceeded({
              timeframe: { ...answer, assessmentId },
            }),
          ),
          mapErrorToAction((error) =>
            TessanTimeFrameActions.createEmergencyTimeFrameFailed({ assessmentId, reason: failureOf(error) }),
          ),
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
          map((answer) =>
            TessanTimeFrameActions.createReferralTimeFrameSucceeded({
              timeframe: { ...answer, assessmentId },
            }),
          ),
          mapErrorToAction((error) =>
            TessanTimeFrameActions.createReferralTimeFrameFailed({ assessmentId, reason: failureOf(error) }),
          ),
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

  private isInSight(assessmentId: string): boolean {
    return this.assessment().data?.id === assessmentId;
  }
}
