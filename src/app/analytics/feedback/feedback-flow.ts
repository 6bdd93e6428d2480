import type { ActionCreator, Selector } from '@ngrx/store';
import { FlowType } from '@vylo/booking/public/flow';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { MedicosearchAppointmentActions } from '@vylo/booking/public/medicosearch-appointment.actions';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import {
  selectCanAskForDoctorAppointmentFeedback,
  selectCanAskForEmergencyAppointmentApprovalFeedback,
  selectCanAskForPharmacyBookingFeedback,
  selectCanAskForReferralAppointmentApprovalFeedback,
  selectCanAskForTelemedicineFeedback,
} from '@vylo/profile/public/profile.selectors';
import type { Personalisation } from '@vylo/profile/public/user-profile';
import { AppointmentApprovalActions } from '@vylo/telemedicine/public/appointment-approval.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';

/** What people are asked about when they give it up. Names the sheet and its texts, too. */
export const FeedbackFlow = {
  DOCTOR_APPOINTMENT: 'doctorAppointment',
  TELEMEDICINE: 'telemedicine',
  PHARMACY_APPOINTMENT: 'pharmacyAppointment',
  REFERRAL_APPOINTMENT_APPROVAL: 'referralAppointmentApproval',
  EMERGENCY_APPOINTMENT_APPROVAL: 'emergencyAppointmentApproval',
} as const;
export type FeedbackFlow = (typeof FeedbackFlow)[keyof typeof FeedbackFlow];

interface Question {
  asksAfter: readonly ActionCreator[];
  /** Only when the booking that the backend led through last was one of these; null: there was none. */
  flowTypes?: readonly (FlowType | null)[];
  canAsk: Selector<object, boolean>;
  /** Where the profile keeps that somebody wants no more of it. */
  refusal: keyof Personalisation;
}

export const FEEDBACK_QUESTIONS: Readonly<Record<FeedbackFlow, Question>> = {
  doctorAppointment: {
    asksAfter: [
      FlowEngineActions.flowAborted,
      MedicosearchAppointmentActions.bookingMedicoAppointmentAborted,
    ],
    flowTypes: [null, FlowType.ONEDOC_DOCTOR_CREATE, FlowType.ONEDOC_DOCTOR_UPDATE],
    canAsk: selectCanAskForDoctorAppointmentFeedback,
    refusal: 'doNotAskForDoctorAppointmentBookingFeedback',
  },
  telemedicine: {
    asksAfter: [TelemedicineActions.bookingAborted],
    canAsk: selectCanAskForTelemedicineFeedback,
    refusal: 'doNotAskForTelemedicineFeedback',
  },
  pharmacyAppointment: {
    asksAfter: [
      FlowEngineActions.flowAborted,
      PharmacyAppointmentActions.appointmentBookingLeaveConfirmed,
      PharmacyAppointmentActions.vaccinationLeaveConfirmed,
    ],
    flowTypes: [FlowType.ONEDOC_PHARMACY_CREATE, FlowType.ONEDOC_PHARMACY_UPDATE],
    canAsk: selectCanAskForPharmacyBookingFeedback,
    refusal: 'doNotAskForFeedback',
  },
  referralAppointmentApproval: {
    asksAfter: [AppointmentApprovalActions.referralAppointmentApprovalAborted],
    canAsk: selectCanAskForReferralAppointmentApprovalFeedback,
    refusal: 'doNotAskForReferralAppointmentApprovalFeedback',
  },
  emergencyAppointmentApproval: {
    asksAfter: [AppointmentApprovalActions.emergencyAppointmentApprovalAborted],
    canAsk: selectCanAskForEmergencyAppointmentApprovalFeedback,
    refusal: 'doNotAskForEmergencyAppointmentApprovalFeedback',
  },
};

export const getUpdatePayload = (flow: FeedbackFlow): Personalisation => ({
  [FEEDBACK_QUESTIONS[flow].refusal]: true,
});
