import { words } from './words';

/** The services of the app as analytics counts them, each with its pages. */
const PAGES_BY_SERVICE: Readonly<Record<string, string>> = {
  nav_frame: 'initialize',
  nav_home: 'home-page',
  nav_guide: 'guide-page',
  nav_doctor: 'doctors-page',
  nav_dossier: 'dossier-page dossier-education-detail',
  nav_discover: 'global-search-page',
  doctor_search: `
    doctor-search doctor-list doctor-list-map doctor-search-intro doctor-detail doctor-gatekeeper
    doctor-document-cannot-be-sent
  `,
  doctor_connection: `
    doctor-connection doctor-connection-questions doctor-connection-questions-result doctor-connection-sent
    doctor-connection-disconnect
  `,
  blood_donation: `
    blood-donation-start blood-donation-info blood-donation-search blood-donation-done blood-donation-thanks
  `,
  emergency_numbers: 'sos',
  vaccination: `
    vaccination-start vaccination-services vaccination-consultation-start
    vaccination-consultation-step-one-start vaccination-consultation-step-two-start
    vaccination-consultation-step-three-start vaccination-consultation-steps vaccination-consultation-intent
    vaccination-consultation-concern vaccination-consultation-trip vaccination-consultation-life-situation
    vaccination-consultation-tolerance vaccination-consultation-migration vaccination-consultation-documents
    vaccination-select vaccination-info vaccination-condition vaccination-search-pharmacy
  `,
  pharmacy_appointment: `
    pharmacy-appointment-condition pharmacy-appointment-select-timeslot
    pharmacy-appointment-book-appointment pharmacy-appointment-book-appointment-success
    pharmacy-appointment-book-appointment-failed pharmacy-appointment-edit-appointment
  `,
  telemedicine: `
    callback-appointment-start callback-appointment callback-appointment-detail callback-appointment-edit
    callback-appointment-delete call-telmed-intro ostrel-hotline-intro
  `,
  appointment_approval: `
    appointment-approval-start appointment-approval-consent appointment-approval-overview
    appointment-extend-result emergency-select-date emergency-select-referral emergency-result
    referral-select-referral referral-result appointment-approval-sync-error
  `,
  e_prescription: `
    prescription-start prescription-info prescription-overview prescription-detail
    prescription-delivery-select-pharmacy prescription-delivery-address prescription-delivery-questionnaire
    prescription-delivery-confirm prescription-delivery-success prescription-pickup-pharmacy-search
    prescription-pickup-pharmacy-results prescription-pickup-pharmacy-detail prescription-pickup-confirm
    prescription-pickup-success
  `,
  doctor_chat: 'doctor-chat-start doctor-chat-info doctor-chat-error doctor-chat',
  home_remedies: 'hausmittel hausmittel-a-z hausmittel-selection hausmittel-detail',
  medication: 'medifinder medifinder-home medifinder-filter medifinder-detail medifinder-packageinsert',
  symptom_checker: 'symptomchecker symptomchecker-start myguide-result symptomchecker-patient',
  preventive_care: `
    prevention-start prevention prevention-second-opinion prevention-unspecific-result
    prevention-specific-result prevention-assessment prevention-patient
  `,
  appointment_booking: `
    doctor-appointment-detail doctor-appointment-info doctor-appointment-booking
    doctor-appointment-confirmation doctor-appointment-detail-result doctor-appointment-goschedule-info
    doctor-appointment-goschedule-treatment doctor-appointment-goschedule-timeslot
    doctor-appointment-goschedule-book doctor-appointment-goschedule-confirmation
    doctor-appointment-goschedule-detail generic-appointment-info generic-appointment-detail
    generic-appointment-cancel flow-engine-list-select flow-engine-timeslot-select
    flow-engine-calendar-select flow-engine-location-select flow-engine-summary flow-engine-success
    flow-engine-failure
  `,
  select_booking_flow: `
    select-booking-flow-start select-booking-flow-vaccination select-booking-flow-vaccination-info
    select-booking-flow-vaccination-condition select-booking-flow-health-check select-booking-flow-info
    select-booking-flow-condition select-booking-flow-find-doctor
  `,
  medical_conditions: 'krankheitsbilder krankheitsbilder-selection krankheitsbilder-detail',
  time_frame: `
    doctor-tessan-time-frame-referral-select-referral doctor-tessan-time-frame-referral-result
    doctor-tessan-time-frame-time-frame-info doctor-tessan-time-frame-emergency-select-date
    doctor-tessan-time-frame-emergency-result
  `,
  my_assistant: `
    navigator-intro navigator-info navigator-start navigator-services navigator-not-supported
    navigator-more-info
  `,
  kids_line: 'medgate-kids-line-start medgate-kids-line-info',
  user_profile: `
    profile-overview profile-registered profile-registered-personal-data profile-registered-insurance-data
    profile-health-information profile-account profile-legal profile-settings profile-login
    auth-kyc-finished auth-login-faster auth-account-linking profile-login-otp-challenge
    profile-update-phone profile-update-phone-login profile-update-phone-login-otp
    profile-update-phone-update profile-update-phone-update-otp profile-login-email-confirmation
    profile-login-otp-pre-enroll profile-login-otp-enroll profile-otp-biometrics
  `,
  insurance_model_load: `
    auth-insurance-model auth-insurance-model-save auth-insurance-model-reload auth-insurance-model-failed
    auth-insurance-model-data-sharing-consent
  `,
  app_tour: 'app-tour',
  allergy: 'allergies-overview',
  pharmacy_search: `
    pharmacy-search pharmacy-detail pharmacy-list pharmacy-list-map pharmacy-service-detail
    pharmacy-service-group-detail
  `,
  chronic_guide: 'chronic-guide-overview chronic-guide-start chronic-guide-detail chronic-guide-intro',
  terms_of_use: 'terms-of-use',
  onboarding: 'select-insurance-fallback onboarding-hello',
  corisal_health_coach: 'corisal-health-coach',
  'pre-inappbrowser': 'pre-inappbrowser',
  debug: `
    debug debug-reco-flow debug-components debug-components-location-selector
    debug-components-doctor-selector debug-components-pharmacy-selector debug-components-country-selector
    debug-components-dossier-selector
  `,
  vaccination_records: `
    vaccination-records-booklet vaccination-records-my-vaccines-upload-intro
    vaccination-records-my-vaccines-upload-info vaccination-records-my-vaccines-upload-upload
    vaccination-records-my-vaccines-upload-result
  `,
  electronic_patient_record: 'electronic-patient-record-start electronic-patient-record-info',
  medical_message: `
    medical-message-compose-message medical-message-message-sent-success
    medical-message-message-sent-failure medical-message-detail medical-message-activation
    medical-message-start medical-message-activation-result medical-message-choose-attachment
  `,
  skin_check: 'skin-check-start skin-check-overview',
  customer_satisfaction_survey: 'customer-satisfaction-survey',
  'strideo-marketing-campaign': 'strideo-marketing-campaign-start strideo-marketing-campaign-overview',
};

export const pageServiceNames: ReadonlyMap<string, string> = new Map(
  Object.entries(PAGES_BY_SERVICE).flatMap(([service, pages]) =>
    words(pages).map((page): [string, string] => [page, service]),
  ),
);
