import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { AnsweredStep, Flow, FlowStartData, FlowType } from './flow';
import type { GenericAppointment } from './generic-appointment';

/** Bookings that the backend leads through step by step. */
export const FlowEngineActions = createActionGroup({
  source: 'FlowEngine',
  events: {
    /** The user wants to book an appointment, or to move one; `initialRoute` is where the last page leads back to. */
    'Flow Started': props<{
      flowType: FlowType;
      data: FlowStartData;
      initialRoute: string;
      moved?: GenericAppointment;
    }>(),
    'Step Started': props<{ flow: Flow }>(),
    /** The app was started anew meanwhile, or the user comes back by an address. */
    'Flow Resumed': props<{ flow: Flow }>(),
    'Step Completed': props<{ step: AnsweredStep }>(),
    /** The subject names what would have been booked to who looks at something else by now. */
    'Flow Request Failed': (subject?: string) => ({ subject }),
    /** Nobody can tell now whether the appointment is booked. */
    'Booking Unanswered': (subject?: string) => ({ subject }),
    /** The backend has forgotten the flow, or the appointment that was to be moved is gone. */
    'Flow Expired': emptyProps(),
    /** The user has gone elsewhere, or the session is lost. */
    'Flow Request Abandoned': emptyProps(),
    'Save Step State': props<{ stepId: string; data: object }>(),
    'Flow Aborted': emptyProps(),
    /** The user looks at another month, such as "2025-04". */
    'Refresh Step Options': props<{ stepId: string; month: string }>(),
    'Refresh Step Options Succeeded': props<{ options: string[] }>(),
    'Refresh Step Options Failed': emptyProps(),
    'Success Page Entered': emptyProps(),
  },
});
