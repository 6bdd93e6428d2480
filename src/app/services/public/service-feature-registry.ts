import { InsurerCluster } from '@vylo/profile/public/insurer-registry';
import { AccessCheck } from './access-check';
import type { ServiceDefinition, ServiceRules } from './service-definition';
import {
  all,
  hasKuravo,
  hasModel,
  hasPartner,
  hasProduct,
  isIn,
  isNotOstrel,
  isOstrel,
} from './service-rules';

const ACCOUNT = [AccessCheck.USER_REGISTERED, AccessCheck.EMAIL_VERIFIED];
const ACCOUNT_AND_INSURANCE = [...ACCOUNT, AccessCheck.LOAD_INSURANCE_DETAIL];
const ACCOUNT_AND_PERSON = [...ACCOUNT, AccessCheck.PERSONAL_DETAILS];
const OFFER_INSURANCE = AccessCheck.OPTIONAL_LOAD_INSURANCE_DETAIL_EXPERIMENT;
const BOOKING = [...ACCOUNT_AND_PERSON, OFFER_INSURANCE];
const UPLOAD: ServiceRules = { accessChecks: [...ACCOUNT, OFFER_INSURANCE] };
const BOOKMARKS = { addToBookmarks: { accessChecks: [AccessCheck.USER_REGISTERED, OFFER_INSURANCE] } };

/** Every service of the app. Who adds one writes its entry here, and its title into the texts. */
const definitions = {
  StrideoMarketingCampaign: {
    layoutKey: 'STRIDEO_MARKETING_CAMPAIGN',
    isNeverShown: true,
    startUrl: '/strideo-marketing-campaign/start',
    accessChecks: ACCOUNT_AND_INSURANCE,
    isActive: isIn(InsurerCluster.TESSAN),
  },
  Allergies: { layoutKey: 'ALLERGIES', startUrl: '/allergies', icon: 'vylo-feature-allergies' },
  AppointmentApproval: {
    layoutKey: 'APPOINTMENT_APPROVAL',
    startUrl: '/appointment-approval',
    icon: 'vylo-feature-appointment-approval',
    isActive: all(isIn(InsurerCluster.DUROMEL), hasProduct('9', '11', '12')),
    parts: { reportReferral: { isActive: all(isIn(InsurerCluster.DUROMEL), hasProduct('12')) } },
  },
  AppointmentBookingGoschedule: {
    layoutKey: 'APPOINTMENT_BOOKING_GOSCHEDULE',
    isNeverShown: true,
    accessChecks: BOOKING,
    isActive: isNotOstrel,
  },
  AppointmentBookingMedicosearch: {
    layoutKey: 'APPOINTMENT_BOOKING_MEDICOSEARCH',
    isNeverShown: true,
    accessChecks: BOOKING,
    isActive: isNotOstrel,
  },
  Assistant: {
    layoutKey: 'NAVIGATOR',
    startUrl: '/assistant/start',
    icon: 'vylo-feature-navigator',
    accessChecks: ACCOUNT_AND_INSURANCE,
    isActive: hasPartner,
  },
  CorisalHealthCoach: {
    layoutKey: 'CORISAL_HEALTH_COACH',
    startUrl: '/resources/corisal-health-coach',
    icon: 'vylo-feature-corisal-health-coach',
    isActive: isOstrel,
  },
  BloodDonation: {
    layoutKey: 'BLOOD_DONATION',
    startUrl: '/blood-donation/start',
    icon: 'vylo-feature-blood-donation',
  },
  ChronicGuide: {
    layoutKey: 'CHRONIC_GUIDE',
    startUrl: '/chronic-guide/start',
    icon: 'vylo-feature-chronic-guide',
    accessChecks: [AccessCheck.USER_REGISTERED, OFFER_INSURANCE],
    parts: { curatedContent: { isActive: () => false } },
  },
  TessanTimeFrame: {
    layoutKey: 'TESSAN_TIME_FRAME',
    isNeverShown: true,
    startUrl: '/tessan-time-frame/time-frame-info',
    icon: 'vylo-feature-doctor-chat',
    accessChecks: ACCOUNT_AND_INSURANCE,
    isActive: all(isIn(InsurerCluster.TESSAN), hasModel('5', '99')),
  },
  DoctorChat: {
    layoutKey: 'DOCTOR_CHAT',
    startUrl: '/doctor-chat',
    icon: 'vylo-feature-doctor-chat',
    accessChecks: [...ACCOUNT_AND_PERSON, AccessCheck.DUROMEL_ONLY_LOAD_INSURANCE_DETAIL],
  },
  DoctorDocumentSharingOndavia: {
    layoutKey: 'DOCUMENT_SHARING_ONDAVIA',
    isNeverShown: true,
    accessChecks: [...ACCOUNT_AND_PERSON, AccessCheck.KYC_VERIFIED, OFFER_INSURANCE],
  },
  DoctorSearch: {
    layoutKey: 'DOCTOR_SEARCH',
    startUrl: '/doctor/search',
    detailUrl: '/doctor/list',
    teaserParams: { appointmentSelected: true },
    icon: 'vylo-feature-doctor-search',
    parts: BOOKMARKS,
  },
  Dossier: {
    layoutKey: 'DOSSIER',
    isNeverShown: true,
    startUrl: '/page/dossier',
    parts: { upload: UPLOAD, contextMenu: { accessChecks: [AccessCheck.USER_REGISTERED] } },
  },
  GenericAppointmentBooking: {
    layoutKey: 'GENERIC_APPOINTMENT_BOOKING',
    isNeverShown: true,
    accessChecks: BOOKING,
  },
  HomeRemedies: {
    layoutKey: 'HOME_REMEDIES',
    startUrl: '/lexikon/hausmittel/',
    detailUrl: '/lexikon/hausmittel',
    icon: 'vylo-feature-home-remedies',
    isFamilyCare: true,
    parts: BOOKMARKS,
  },
  MedgateKidsLine: {
    layoutKey: 'MEDGATE_KIDS_LINE',
    startUrl: '/telemedicine/medgate-kids-line-start',
    icon: 'vylo-feature-medgate-kids-line',
    isFamilyCare: true,
  },
  MedicalConditions: {
    layoutKey: 'MEDICAL_CONDITIONS',
    startUrl: '/medical-condition',
    detailUrl: '/medical-condition/detail',
    icon: 'vylo-feature-medical-conditions',
    parts: BOOKMARKS,
  },
  MedicalMessage: {
    layoutKey: 'MEDICAL_MESSAGES',
    startUrl: '/medical-message/start',
    icon: 'vylo-feature-medical-message',
    isActive: isNotOstrel,
    parts: {
      composeMessage: {
        accessChecks: [...ACCOUNT, AccessCheck.OPTIONAL_LOAD_INSURANCE_DETAIL, AccessCheck.KYC_VERIFIED],
      },
      sendMessage: { accessChecks: ACCOUNT },
      activate: {
        accessChecks: [
          ...ACCOUNT_AND_PERSON,
          AccessCheck.KYC_VERIFIED,
          AccessCheck.OPTIONAL_LOAD_INSURANCE_DETAIL,
        ],
      },
    },
  },
  Medication: {
    layoutKey: 'MEDICATION',
    startUrl: '/medifinder',
    detailUrl: '/medifinder',
    icon: 'vylo-feature-medication',
    isFamilyCare: true,
    parts: BOOKMARKS,
  },
  OrderMedication: {
    layoutKey: 'ORDER_MEDICATION',
    startUrl: '/prescription',
    icon: 'vylo-feature-order-medication',
    accessChecks: BOOKING,
  },
  PharmacyAppointmentBooking: {
    layoutKey: 'PHARMACY_APPOINTMENT_BOOKING',
    isNeverShown: true,
    accessChecks: BOOKING,
  },
  PharmacySearch: {
    layoutKey: 'PHARMACY_SEARCH',
    startUrl: '/my-pharmacies/search',
    detailUrl: '/my-pharmacies/list',
    icon: 'vylo-feature-pharmacy-search',
    parts: BOOKMARKS,
  },
  PreventiveCare: {
    layoutKey: 'PREVENTIVE_CARE',
    startUrl: '/prevention',
    icon: 'vylo-feature-preventive-care',
    accessChecks: [AccessCheck.USER_REGISTERED, AccessCheck.PERSONAL_DETAILS, OFFER_INSURANCE],
  },
  Profile: {
    layoutKey: 'PROFILE',
    isNeverShown: true,
    startUrl: '/auth/profile/overview',
    parts: {
      complete: {
        accessChecks: [...ACCOUNT_AND_PERSON, AccessCheck.ELIGIBLE_INSURERS_ONLY_LOAD_INSURANCE_DETAIL],
      },
      kyc: { accessChecks: [...ACCOUNT_AND_PERSON, AccessCheck.KYC_VERIFIED] },
    },
  },
  SelectBookingFlow: {
    layoutKey: 'APPOINTMENT_BOOKING_OVERVIEW',
    startUrl: '/select-booking-flow/start',
    icon: 'vylo-feature-select-booking-flow',
    accessChecks: [AccessCheck.USER_REGISTERED, AccessCheck.LOAD_INSURANCE_DETAIL],
  },
  SkinCheck: {
    layoutKey: 'SKIN_CHECK',
    startUrl: '/skin-check/start',
    icon: 'vylo-feature-skin-check',
    isFamilyCare: true,
  },
  Symptomchecker: {
    layoutKey: 'SYMPTOM_CHECKER',
    startUrl: '/symptomchecker',
    icon: 'vylo-feature-symptom-checker',
    isFamilyCare: true,
    accessChecks: [...ACCOUNT_AND_PERSON, AccessCheck.OPTIONAL_LOAD_INSURANCE_DETAIL],
  },
  TelemedicineAppointment: {
    layoutKey: 'TELEMEDICINE',
    startUrl: '/telemedicine',
    icon: 'vylo-feature-telemedicine',
    accessChecks: BOOKING,
    isActive: hasKuravo,
  },
  TelemedicineCall: {
    layoutKey: 'CALL_TELMED',
    startUrl: '/telemedicine/call-intro',
    icon: 'vylo-feature-call-telmed',
    accessChecks: [AccessCheck.USER_REGISTERED],
  },
  VaccinationBooking: {
    layoutKey: 'VACCINATION',
    startUrl: '/vaccination/start',
    icon: 'vylo-feature-vaccination',
    accessChecks: BOOKING,
  },
  VaccinationConsultation: {
    layoutKey: 'VACCINATION_CONSULTATION',
    isNeverShown: true,
    startUrl: '/vaccination/start',
    icon: 'vylo-feature-pharmacy-search',
    accessChecks: [...ACCOUNT_AND_PERSON, AccessCheck.ELIGIBLE_INSURERS_ONLY_LOAD_INSURANCE_DETAIL],
    isActive: hasKuravo,
  },
  VaccinationRecords: {
    layoutKey: 'VACCINATION_RECORDS',
    isNeverShown: true,
    icon: 'vylo-feature-vaccination',
    parts: {
      myVaccinesUpload: {
        ...UPLOAD,
        isActive: ({ featureToggle }) => Boolean(featureToggle?.['myVaccinesUploadToggle']),
      },
    },
  },
  OstrelHotline: {
    layoutKey: 'OSTREL_HOTLINE',
    startUrl: '/telemedicine/ostrel-hotline-intro',
    icon: 'vylo-feature-call-telmed',
  },
} satisfies Record<string, ServiceDefinition>;

export type ServiceFeatureKey = keyof typeof definitions;
/** A service, or a part of one such as "Dossier.upload". */
export type ServiceName = ServiceFeatureKey | `${ServiceFeatureKey}.${string}`;
export type ServiceFeature = ServiceDefinition & { key: ServiceFeatureKey };

const features = Object.entries<ServiceDefinition>(definitions).map(([key, definition]): ServiceFeature => ({
  ...definition,
  key: key as ServiceFeatureKey,
}));
const byKey = new Map<string, ServiceFeature>(features.map((feature) => [feature.key, feature]));
const byLayoutKey = new Map(features.map((feature) => [feature.layoutKey, feature]));

export const serviceFeatureRegistry = {
  all: features,
  get: (key: string): ServiceFeature | undefined => byKey.get(key),
  getByLayoutKey: (layoutKey: string): ServiceFeature | undefined => byLayoutKey.get(layoutKey),
};
