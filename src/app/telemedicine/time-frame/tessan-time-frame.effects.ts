import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { go } from '@vylo/core/store/core.actions';
import { defaultIfEmpty } from 'rxjs';
import { map, mergeMap } from 'rxjs/operators';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { TessanTimeFrameService } from '../public/tessan-time-frame.service';
import { selectTessanTimeFrameState } from '../public/tessan-time-frame.store';

/** Each request goes its own way: its waiting page can be closed, and another time frame begun. */
@Injectable()
export class TessanTimeFrameEffects {
  private readonly actions$ = inject(Actions);
  private readonly tessanTimeFrameService = inject(TessanTimeFrameService);
  private readonly state = inject(Store).selectSignal(selectTessanTimeFrameState);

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
      map(() => go({ path: ['/symptomchecker/result', this.state().assessmentId ?? ''] })),
    ),
  );
}
