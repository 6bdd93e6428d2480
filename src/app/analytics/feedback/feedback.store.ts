import { createAction, createFeature, createReducer, on, props } from '@ngrx/store';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import { type CsatFeedbackLog, readCsatFeedbackLog } from './csat-feedback-log';
import type { FeedbackFlow } from './feedback-flow';

export const FeedbackActions = {
  pharmacyAppointmentBookingCompleted: createAction('[Feedback] Pharmacy Appointment Booking Completed'),
  doctorAppointmentBookingCompleted: createAction('[Feedback] Doctor Appointment Booking Completed'),
  csatFeedbackLogUpdated: createAction(
    '[Feedback] CSAT Feedback Log Updated',
    props<{ csatFeedbackLog: CsatFeedbackLog }>(),
  ),
  /** `position`: of the reason in its list, from 1. */
  feedbackGiven: createAction('[Feedback] Feedback Given', props<{ reason: string; position: number }>()),
  noFeedbackGiven: createAction(
    '[Feedback] No Feedback Given',
    props<{ modalId: FeedbackFlow; doNotAskForFeedbackAgain?: true }>(),
  ),
};

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    /** As it was stored. */
    csatFeedbackLog: unknown;
  }
}

interface FeedbackState {
  csatFeedbackLog: CsatFeedbackLog;
}

const initialState: FeedbackState = { csatFeedbackLog: {} };

export const feedbackFeature = createFeature({
  name: 'feedback',
  reducer: createReducer(
    initialState,
    on(appCacheLoaded, (_, { csatFeedbackLog }): FeedbackState => ({
      csatFeedbackLog: readCsatFeedbackLog(csatFeedbackLog),
    })),
    on(FeedbackActions.csatFeedbackLogUpdated, (_, { csatFeedbackLog }): FeedbackState => ({
      csatFeedbackLog,
    })),
  ),
});

export const { selectCsatFeedbackLog } = feedbackFeature;
