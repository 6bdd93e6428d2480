import type { Action } from '@ngrx/store';
import { openExternalDynamicLink } from '@vylo/core/store/core.actions';
import { isGatekeeperModel, isWithoutPractice } from '@vylo/profile/public/insurance-product-rules';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import type { IconName } from '@vylo/ui/icon/icon.component';
import type { AssistantServiceId } from '../public/assistant-service-id';

/** Where the card of a service leads: to a page of the app, or out of it. */
interface AssistantServiceConfig {
  icon: IconName;
  /** Whose pages send everybody home who doesn't have it. */
  service?: ServiceName;
  assistantLink?: string;
  assistantAction?: () => Action;
}

const assistantServiceConfigs: Readonly<Record<AssistantServiceId, AssistantServiceConfig>> = {
  SYMPTOM_CHECKER: { icon: 'vylo-feature-symptom-checker-l', assistantLink: '/symptomchecker' },
  TELMED_CALLBACK: {
    icon: 'vylo-feature-telemedicine-l',
    service: 'TelemedicineAppointment',
    assistantLink: '/telemedicine',
  },
  DOCTOR_SEARCH: { icon: 'vylo-feature-doctor-search-l', assistantLink: '/doctor/search/intro' },
  DOCTOR_CHAT: {
    icon: 'vylo-feature-doctor-chat-l',
    service: 'DoctorChat',
    assistantLink: '/doctor-chat',
  },
  DOSSIER: { icon: 'vylo-feature-dossier-l', assistantLink: '/page/dossier' },
  CALL_TELMED: {
    icon: 'vylo-feature-call-telmed-l',
    service: 'TelemedicineCall',
    assistantLink: '/telemedicine/call-intro',
  },
  APPOINTMENT_APPROVAL: {
    icon: 'vylo-feature-appointment-approval-l',
    service: 'AppointmentApproval',
    assistantLink: '/appointment-approval',
  },
  MEDICATION: { icon: 'vylo-feature-medication-l', assistantLink: '/medifinder' },
  OSTREL_HOTLINE: {
    icon: 'vylo-feature-call-telmed-l',
    assistantLink: '/telemedicine/ostrel-hotline-intro',
  },
  CORISAL_HEALTH_COACH: {
    icon: 'vylo-feature-corisal-health-coach-l',
    assistantAction: openExternalDynamicLink.openCorisal,
  },
  TESSAN_TIME_FRAME: {
    icon: 'vylo-feature-appointment-approval-l',
    service: 'TessanTimeFrame',
    assistantLink: '/tessan-time-frame/time-frame-info',
  },
};

/** Who has to see the family practice first finds that one in place of all others. */
export function getAssistantServiceConfig(
  service: AssistantServiceId,
  insurance: BasicInsurance | null | undefined,
): AssistantServiceConfig {
  const isAnyDoctor = !isGatekeeperModel(insurance) || isWithoutPractice(insurance);
  if (service !== 'DOCTOR_SEARCH' || isAnyDoctor) return assistantServiceConfigs[service];
  return {
    icon: 'vylo-insurance-product-general-practitioner',
    assistantLink: insurance?.gkProviderId
      ? `/doctor/list/${insurance.gkProviderId}`
      : '/auth/profile/data/insurance?redirectUrl=/doctor/gatekeeper',
  };
}
