import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { withReason } from '@vylo/core/request/gone';
import { type ProfileChanges, keptInProfile } from '@vylo/profile/public/profile.actions';
import type { AssessmentDetail } from './assessment-detail';
import type { AnswerCode, ChatAnswer, ChatItem } from './chat-item';
import type { StepReply } from './step-reply';

interface Reply {
  response: StepReply;
}
interface EnteredPatient {
  /** yyyy-MM-dd */
  birthdate: string;
  gender: AnswerCode;
}
export interface PatientData {
  name: string;
  /** yyyy-MM-dd */
  birthdate: string;
  gender: 'm' | 'f';
  forOther: boolean;
}

/** The steps of the dialog: each is asked of the backend, and succeeds or fails. */
const steps = createActionGroup({
  source: 'Symptomchecker API',
  events: {
    'Start Assessment': emptyProps(),
    'Start Assessment Success': props<Reply>(),
    'Start Assessment Failed': emptyProps(),
    'General Questions': emptyProps(),
    'General Questions Success': props<Reply>(),
    'General Questions Failed': emptyProps(),
    'Chapter Tree': emptyProps(),
    'Chapter Tree Success': props<Reply>(),
    'Chapter Tree Failed': emptyProps(),
    'Choose Main Symptom': props<{ symptomCode: string }>(),
    'Choose Main Symptom Success': emptyProps(),
    'Choose Main Symptom Failed': emptyProps(),
    'Related Symptom List': emptyProps(),
    'Related Symptom List Success': props<Reply>(),
    'Related Symptom List Failed': emptyProps(),
    'Select Symptoms': props<{ symptoms: readonly ChatAnswer[] }>(),
    'Select Symptoms Success': emptyProps(),
    'Select Symptoms Failed': emptyProps(),
    'Deselect Symptom Success': emptyProps(),
    'Deselect Symptom Failed': props<{ answer: ChatAnswer }>(),
    'No Other Symptoms': emptyProps(),
    'No Other Symptoms Success': emptyProps(),
    'No Other Symptoms Failed': emptyProps(),
    'Specific Questions': emptyProps(),
    'Specific Questions Success': props<Reply>(),
    'Specific Questions Failed': emptyProps(),
    'Shared Questions': emptyProps(),
    'Shared Questions Success': props<Reply>(),
    'Shared Questions Failed': emptyProps(),
    'Provide Answer': props<{ questionCode: string; answerCode: string }>(),
    'Provide Answer Success': props<Reply>(),
    'Provide Answer Failed': emptyProps(),
    'Evaluate Assessment': emptyProps(),
    'Evaluate Assessment Success': props<{ forOther: boolean; assessment: AssessmentDetail }>(),
    'Evaluate Assessment Failed': emptyProps(),
    'Change Last Answer Success': emptyProps(),
    'Change Last Answer Failed': emptyProps(),
    /** After a long break, mostly. */
    'Dialog Forgotten': emptyProps(),
    'Get Assessment Detail Succeeded': props<{ assessment: AssessmentDetail }>(),
    'Get Assessment Detail Failed': withReason,
  },
});

const events = createActionGroup({
  source: 'Symptomchecker',
  events: {
    // The patient
    'Set Patient Data': props<PatientData & { saveInProfile: boolean }>(),
    'Start symptomchecker': emptyProps(),
    /** The user wants the answers about themselves kept in the profile. */
    'Profile Properties Updated': keptInProfile<ProfileChanges & { successMessage: string }>(),

    // The dialog
    'Symptomchecker Page Entered': emptyProps(),
    'Set Next Question': props<{ chatItem: ChatItem }>(),
    'Toggle Related Symptom Answer': props<{ answer: ChatAnswer }>(),
    'Deselect Symptom': props<{ answer: ChatAnswer }>(),
    'Change Last Answer': emptyProps(),
    'Change Last Answer From Android Back Button': emptyProps(),

    // The result
    'Symptomchecker Result Page Entered': props<{ assessmentId: string }>(),
    'Get Assessment Detail': props<{ assessmentId: string }>(),
    'Retry Get Assessment Detail Clicked': props<{ assessmentId: string }>(),
  },
});

export const SymptomcheckerActions = {
  ...steps,
  ...events,
  resetSymptomchecker: createAction('[Symptomchecker Resolver] Reset symptomchecker'),
  startForMe: createAction('[Symptomchecker] Start symptomchecker For Me'),
  startForMeWithNewData: createAction(
    '[Symptomchecker] Start symptomchecker For Me With New Data',
    props<EnteredPatient & { saveInProfile: boolean }>(),
  ),
  startForOther: createAction(
    '[Symptomchecker] Start symptomchecker For Other',
    props<EnteredPatient & { name: string }>(),
  ),
  gotoNextCategory: createAction('[Symptomchecker] Go To Next Category'),
  /** What was answered so far is urgent: the rest is not asked. */
  evaluateAssessmentEmergency: createAction('[Symptomchecker API][Emergency] Evaluate Assessment'),
  /** The answer taken back was given to the app, not to the backend. */
  changeLastAnswerWithoutApiCall: createAction('[Symptomchecker] Change Last Answer Without API Call'),
  downloadAsPdf: createAction(
    '[Symptomchecker] Download Assessment as PDF',
    /** `date`: when it was asked for, ISO 8601. */
    props<{ assessmentToken: string; date: string }>(),
  ),
  openSymptomcheckerResultFeedback: createAction(
    '[Symptomchecker] Open Feedback Symptomchecker Result',
    props<{ assessment: AssessmentDetail }>(),
  ),
  openFeedbackSymptomchecker: createAction('[Symptomchecker] Open Feedback Symptomchecker Abort'),
  restartSymptomcheckerTimeframeExpired: createAction(
    '[Symptomchecker] Restart Symptom Checker - Timeframe Expired',
  ),
};
