import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { AppointmentApproval, ApprovalListReply } from './appointment-approval';
import type { ApprovalSpecialty } from './approval-speciality';

interface Created {
  appointment: AppointmentApproval;
}

export const AppointmentApprovalActions = {
  appointmentApprovalStartContinueClicked: createAction('[Appointment Approval] Start Continue Clicked'),
  appointmentApprovalConsentContinueClicked: createAction('[Appointment Approval] Consent Continue Clicked'),
  appointmentApprovalDetailPageEntered: createAction('[Appointment Approval] Detail Page Entered'),
  /** The user came back to the app. */
  appointmentApprovalDetailPageResumed: createAction('[Appointment Approval] Detail Page Resumed'),
  extendAppointmentModalClicked: createAction('[Appointment Approval] Open Extend Appointment Modal Clicked'),
  loadExtendAppointmentSuccess: createAction(
    '[Appointment Approval API] Extend Appointment Success',
    props<{ extendedAppointmentApproval: AppointmentApproval }>(),
  ),
  loadExtendAppointmentFailed: createAction('[Appointment Approval API] Extend Appointment Failed'),
  /** A page that needs the consent was asked for; it opens once that is given. */
  goToAppointmentApprovalStartPage: createAction(
    '[Appointment Approval] Go To Start Page',
    props<{ redirectAfterConsentGiven: string }>(),
  ),
  ...createActionGroup({
    source: 'Appointment Approval',
    events: {
      'Extend Appointment Modal Opened': props<{ appointmentApproval: AppointmentApproval }>(),
      'Create Emergency Appointment Clicked': emptyProps(),
      'Create Referral Appointment Clicked': emptyProps(),
      'Call Kuravo': emptyProps(),
      /** The user left before the report was sent. */
      'Referral Appointment Approval Aborted': emptyProps(),
      'Emergency Appointment Approval Aborted': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Appointment Approval API',
    events: {
      'Load Appointment Approval Success': props<ApprovalListReply>(),
      'Load Appointment Approval Failed': emptyProps(),
      'Create Emergency Appointment Succeeded': props<Created>(),
      'Create Emergency Appointment Failed': emptyProps(),
      'Create Referral Appointment Succeeded': props<Created>(),
      'Create Referral Appointment Failed': emptyProps(),
    },
  }),
};

/** The report that is being prepared. Days are yyyy-MM-dd. */
export const AppointmentApprovalScheduleActions = {
  resetSelection: createAction('[Appointment Approval Schedule] Referral & Emergency Reset Selection'),
  ...createActionGroup({
    source: 'Appointment Approval Schedule',
    events: {
      /** When the emergency was treated. */
      'Select Start Date Clicked': props<{ date: string }>(),
      /** A referral counts from today. */
      'Referral Select referral Page Entered': props<{ today: string }>(),
      'Emergency Speciality Selected': props<{ speciality: ApprovalSpecialty }>(),
      'Referral Speciality Selected': props<{ speciality: ApprovalSpecialty }>(),
      'Speciality Reset': emptyProps(),
    },
  }),
};
