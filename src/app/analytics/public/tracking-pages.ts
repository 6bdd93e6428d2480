/*
 * Turns two hand-written tables of route patterns into two lookup maps when the module loads. Each
 * cell is split at whitespace into entries, each entry becomes a record of service, pattern and
 * name, and both maps are filled from that one list. A caller goes in two steps: trackingPageIds
 * leads from a route pattern to a page name, and pageServiceNames from that name to the service.
 * TrackingService builds its key from the configured paths, so a pattern must match the router's
 * configuration to the letter, including the leading slash and the names of parameters. Nothing
 * here changes after loading.
 */
import { words } from './words';

/**
 * What analytics calls the services of the app, and the pages of each by the patterns of their routes. A page is
 * called like its pattern, without parameters and joined by hyphens, unless its name follows.
 */
const PAGES_BY_SERVICE: Readonly<Record<string, string>> = {
  nav_frame: '/=initialize',
  nav_home: '/page/home=home-page',
  nav_guide: '/page/guide=guide-page',
  nav_doctor: '/page/doctors=doctors-page',
  nav_dossier: '/dossier/education-detail /page/dossier=dossier-page',
  nav_discover: '/page/discover=global-search-page',
  doctor_search: `
    /doctor/search /doctor/search/intro /doctor/list /doctor/list/map /doctor/gatekeeper
    /doctor/document-cannot-be-sent /doctor/list/:id=doctor-detail
  `,
  doctor_connection: `
    /doctor/list/:id/connection=doctor-connection
    /doctor/list/:id/connection/questions/:questionId=doctor-connection-questions
    /doctor/list/:id/connection/questions/:questionId/result=doctor-connection-questions-result
    /doctor/list/:id/connection/sent=doctor-connection-sent
    /doctor/list/:id/connection/disconnect=doctor-connection-disconnect
  `,
  blood_donation: `
    /blood-donation/start /blood-donation/info /blood-donation/search /blood-donation/done
    /blood-donation/thanks
  `,
  emergency_numbers: '/sos',
  vaccination: `
    /vaccination/start /vaccination/services /vaccination/consultation/start /vaccination/consultation/steps
    /vaccination/consultation/step-one-start /vaccination/consultation/step-two-start
    /vaccination/consultation/step-three-start /vaccination/consultation/intent
    /vaccination/consultation/concern /vaccination/consultation/trip
    /vaccination/consultation/life-situation /vaccination/consultation/tolerance
    /vaccination/consultation/migration /vaccination/consultation/documents /vaccination/select
    /vaccination/:serviceKey/info /vaccination/:serviceKey/search-pharmacy
    /vaccination/:serviceKey/conditions=vaccination-condition
  `,
  pharmacy_appointment: `
    /pharmacy-appointment/select-timeslot/:appointmentId /pharmacy-appointment/book-appointment
    /pharmacy-appointment/book-appointment/success/:appointmentId
    /pharmacy-appointment/book-appointment/failed
    /pharmacy-appointment/conditions=pharmacy-appointment-condition
    /pharmacy-appointment/appointment/:appointmentId=pharmacy-appointment-edit-appointment
  `,
  telemedicine: `
    /telemedicine/start=callback-appointment-start /telemedicine/main=callback-appointment
    /telemedicine/edit/:appointmentId=callback-appointment-edit
    /telemedicine/view/:appointmentId=callback-appointment-detail
    /telemedicine/delete=callback-appointment-delete /telemedicine/call-intro=call-telmed-intro
    /telemedicine/ostrel-hotline-intro=ostrel-hotline-intro
  `,
  appointment_approval: `
    /appointment-approval/start /appointment-approval/consent /appointment-approval/overview
    /appointment-approval/sync-error
    /appointment-approval/extend-appointment-result=appointment-extend-result
    /appointment-approval/emergency-select-date=emergency-select-date
    /appointment-approval/emergency-select-referral=emergency-select-referral
    /appointment-approval/emergency-result=emergency-result
    /appointment-approval/referral-select-referral=referral-select-referral
    /appointment-approval/referral-result=referral-result
  `,
  e_prescription: `
    /prescription/start /prescription/info /prescription/overview /prescription/detail/:prescriptionId
    /prescription/delivery/select-pharmacy/:prescriptionId /prescription/delivery/address/:prescriptionId
    /prescription/delivery/questionnaire/:prescriptionId /prescription/delivery/confirm/:prescriptionId
    /prescription/delivery/success/:prescriptionId /prescription/pickup/confirm/:prescriptionId
    /prescription/pickup/success
    /prescription/pickup/search-pharmacy/:prescriptionId=prescription-pickup-pharmacy-search
    /prescription/pickup/search-pharmacy/results/:prescriptionId=prescription-pickup-pharmacy-results
    /prescription/pickup/search-pharmacy/detail/:pharmacyId=prescription-pickup-pharmacy-detail
  `,
  doctor_chat: `
    /doctor-chat/start /doctor-chat/info /doctor-chat/error /doctor-chat/widget=doctor-chat
  `,
  home_remedies: `
    /lexikon/hausmittel/home/:tab=hausmittel /lexikon/hausmittel/list=hausmittel-a-z
    /lexikon/hausmittel/selection=hausmittel-selection /lexikon/hausmittel/:id=hausmittel-detail
  `,
  medication: `
    /medifinder /medifinder/home/:tab /medifinder/filter /medifinder/:id/packageinsert
    /medifinder/:id=medifinder-detail
  `,
  symptom_checker: `
    /symptomchecker/start /symptomchecker/patient /symptomchecker/main=symptomchecker
    /symptomchecker/result/:id=myguide-result
  `,
  preventive_care: `
    /prevention/start /prevention/second-opinion /prevention/unspecific-result /prevention/specific-result
    /prevention/assessment/:id /prevention/patient /prevention/main=prevention
  `,
  appointment_booking: `
    /doctor/appointment/info/:doctorId /doctor/appointment/booking/:doctorId
    /doctor/appointment/confirmation/:bookingStatus /doctor/appointment/detail/:appointmentId
    /doctor/appointment/detail/result /doctor/appointment-goschedule/info/:doctorId
    /doctor/appointment-goschedule/treatment/:doctorId
    /doctor/appointment-goschedule/timeslot/:doctorId/:treatmentId
    /doctor/appointment-goschedule/book/:doctorId/:treatmentId/:timeslot
    /doctor/appointment-goschedule/confirmation/:doctorId/:treatmentId
    /doctor/appointment-goschedule/detail/:appointmentId /generic-appointment/info/:type/:doctorId
    /generic-appointment/detail/:appointmentId /generic-appointment/cancel/:appointmentId
    /flow-engine/:flowId/:stepId/list-select /flow-engine/:flowId/:stepId/timeslot-select
    /flow-engine/:flowId/:stepId/calendar-select /flow-engine/:flowId/:stepId/location-select
    /flow-engine/:flowId/:stepId/summary /flow-engine/:flowId/:stepId/success
    /flow-engine/:flowId/:stepId/failure
  `,
  select_booking_flow: `
    /select-booking-flow/start /select-booking-flow/health-check /select-booking-flow/vaccination
    /select-booking-flow/vaccination/info /select-booking-flow/vaccination/condition
    /select-booking-flow/find/doctor /select-booking-flow/:serviceKey/info
    /select-booking-flow/:serviceKey/conditions=select-booking-flow-condition
  `,
  medical_conditions: `
    /lexikon/krankheitsbilder=krankheitsbilder
    /lexikon/krankheitsbilder/selection=krankheitsbilder-selection
    /lexikon/krankheitsbilder/:id=krankheitsbilder-detail /medical-condition/dashboard/:tab=krankheitsbilder
    /medical-condition/list/:symptomId=krankheitsbilder-selection
    /medical-condition/detail/:medicalConditionId=krankheitsbilder-detail
  `,
  time_frame: `
    /tessan-time-frame/referral-select-referral/:assessmentId=doctor-tessan-time-frame-referral-select-referral
    /tessan-time-frame/referral-result=doctor-tessan-time-frame-referral-result
    /tessan-time-frame/time-frame-info=doctor-tessan-time-frame-time-frame-info
    /tessan-time-frame/emergency-select-date/:assessmentId=doctor-tessan-time-frame-emergency-select-date
    /tessan-time-frame/emergency-result=doctor-tessan-time-frame-emergency-result
  `,
  my_assistant: `
    /assistant/intro=navigator-intro /assistant/info=navigator-info /assistant/start=navigator-start
    /assistant/services=navigator-services /assistant/not-supported=navigator-not-supported
    /assistant/more-info=navigator-more-info
  `,
  kids_line: `
    /telemedicine/medgate-kids-line-start=medgate-kids-line-start
    /telemedicine/medgate-kids-line-info=medgate-kids-line-info
  `,
  user_profile: `
    /auth/kyc-finished /auth/login-faster /auth/account-linking /auth/profile/overview=profile-overview
    /auth/profile/data=profile-registered /auth/profile/data/personal=profile-registered-personal-data
    /auth/profile/data/insurance=profile-registered-insurance-data /auth/profile/settings=profile-account
    /auth/login=profile-login /auth/login/otp-challenge=profile-login-otp-challenge
    /auth/update-phone=profile-update-phone /auth/update-phone/login=profile-update-phone-login
    /auth/update-phone/login-otp=profile-update-phone-login-otp
    /auth/update-phone/update=profile-update-phone-update
    /auth/update-phone/update-otp=profile-update-phone-update-otp
    /auth/registration/email-confirmation=profile-login-email-confirmation
    /auth/registration/mfa-enrollment=profile-login-otp-pre-enroll
    /auth/registration/mfa-verification=profile-login-otp-enroll
    /auth/registration/enable-biometrics=profile-otp-biometrics
    /auth/profile/settings-guest=profile-settings /auth/profile/legal=profile-legal
    /auth/profile/health-information=profile-health-information
  `,
  insurance_model_load: `
    /auth/insurance-model /auth/insurance-model-save /auth/insurance-model-data-sharing-consent
    /auth/reload-insurance-model=auth-insurance-model-reload
    /auth/load-insurance-model-failed=auth-insurance-model-failed
  `,
  app_tour: '/app-tour',
  allergy: '/allergies/overview',
  pharmacy_search: `
    /my-pharmacies/search=pharmacy-search /my-pharmacies/list=pharmacy-list
    /my-pharmacies/list/map=pharmacy-list-map /my-pharmacies/list/:id=pharmacy-detail
    /my-pharmacies/services/:serviceKey=pharmacy-service-detail
    /my-pharmacies/services/group/:groupKey=pharmacy-service-group-detail
  `,
  chronic_guide: `
    /chronic-guide/overview /chronic-guide/start /chronic-guide/intro/:slug
    /chronic-guide/:slug=chronic-guide-detail
  `,
  terms_of_use: '/legal/terms-of-use=terms-of-use',
  onboarding: `
    /onboarding/hello /onboarding/select-insurance-fallback=select-insurance-fallback
  `,
  corisal_health_coach: '/resources/corisal-health-coach=corisal-health-coach',
  'pre-inappbrowser': '/resources/pre-inappbrowser/:service=pre-inappbrowser',
  debug: `
    /debug /debug/components /debug/components/location-selector /debug/components/doctor-selector
    /debug/components/pharmacy-selector /debug/components/country-selector
    /debug/components/dossier-selector /debug/reco=debug-reco-flow
  `,
  vaccination_records: `
    /vaccination-records/booklet/:id
    /vaccination-records/my-vaccines/intro=vaccination-records-my-vaccines-upload-intro
    /vaccination-records/my-vaccines/info=vaccination-records-my-vaccines-upload-info
    /vaccination-records/my-vaccines/upload=vaccination-records-my-vaccines-upload-upload
    /vaccination-records/my-vaccines/result=vaccination-records-my-vaccines-upload-result
  `,
  electronic_patient_record: '/electronic-patient-record/start /electronic-patient-record/info',
  medical_message: `
    /medical-message/compose-message /medical-message/message-sent-success
    /medical-message/message-sent-failure /medical-message/detail/:messageId
    /medical-message/activation/:providerId /medical-message/activation/:providerId/result
    /medical-message/start /medical-message/choose-attachment
  `,
  skin_check: '/skin-check/start /skin-check/overview /skin-check/overview/:provider',
  customer_satisfaction_survey: `
    /customer-satisfaction-survey/survey=customer-satisfaction-survey
    /customer-satisfaction-survey/success=customer-satisfaction-survey
  `,
  'strideo-marketing-campaign': '/strideo-marketing-campaign/start /strideo-marketing-campaign/overview',
};

/**
 * Pages that have a name but belong to no service. They are in trackingPageIds like the others,
 * while pageServiceNames holds undefined for them, so get() answers as it does for an unknown name
 * and only has() tells the two apart. Several patterns may share one name: the four that begin
 * with /ext-service/feedback all become ext-service-feedback. This table is read last, and a later
 * entry replaces an earlier one of the same name. Whoever moves such a page to a service has to
 * move every pattern with that name, or the one left here sets the service back to undefined.
 */
const WITHOUT_SERVICE = `
  /onboarding /auth/kyc /auth/kyc-verify-data /select-booking-flow/:serviceKey/search-pharmacy
  /ext-service/supportHome /ext-service/supportFAQ /ext-service/feedback /appointments/list
  /flow-engine/:flowId/:stepId/button-select /flow-engine/:flowId/:stepId/info
  /wallet/documents/assessments=documents-assessments
  /wallet/documents/prescriptions=documents-prescriptions
  /wallet/documents/prescriptions/:id=documents-prescription-detail
  /wallet/documents/prescription/delivery=documents-prescription-delivery
  /wallet/documents/prescription/pharmacist=documents-prescription-pharmacist
  /wallet/documents/prescription/pickup/pharmacy=documents-prescription-pickup-pharmacy
  /wallet/documents/prescription/pickup/detail=documents-prescription-pickup-detail
  /wallet/documents/prescription/pickup/confirmation=documents-prescription-pickup-confirmation
  /wallet/documents/prescription/delivery-detail=documents-prescription-delivery-detail
  /wallet/documents/prescription/confirmation=documents-prescription-order-confirmation
  /wallet/documents/medical-documents=documents-medical-documents
  /wallet/documents/save-document/:fileType=documents-save-document
  /tabs/wallet/documents/prescriptions=documents-prescriptions /auth/profile/data-guest=profile-guest
  /auth/registration/form=profile-register /auth/registration/complete=profile-registration-complete
  /lexikon/krankheitsbilder/list=krankheitsbilder-list /ext-service/feedbackLexikonJa=ext-service-feedback
  /ext-service/feedbackLexikonNein=ext-service-feedback
  /ext-service/feedbackSymptomchecker=ext-service-feedback
`;

/**
 * Drops the parameters and the empty piece before the leading slash, which would otherwise put a
 * hyphen in front. So /medical-message/activation/:providerId/result becomes
 * medical-message-activation-result; upper and lower case stay as they are. Two patterns that
 * differ only in parameters get the same name: /skin-check/overview and
 * /skin-check/overview/:provider are both skin-check-overview. Where a detail page must differ
 * from its list, the table has to name it, as it does with doctor-detail, since /doctor/list/:id
 * would otherwise be called doctor-list. The pattern / has no parts and would give an empty name,
 * hence its explicit initialize.
 */
const nameOf = (pattern: string): string =>
  pattern
    .split('/')
    .filter((part) => part && !part.startsWith(':'))
    .join('-');

/**
 * One flat list in the order of the tables, with the pages without a service at the end. Order
 * matters because a Map keeps the last value given for a key: a pattern listed twice takes its
 * later name, and a name used under two services belongs to the later one. Repeating a name within
 * one service does no harm, as with krankheitsbilder, which stands for both
 * /lexikon/krankheitsbilder and /medical-condition/dashboard/:tab. Since words() splits at any
 * whitespace, line breaks and indentation in the cells are free, but no pattern or name may
 * contain a space.
 */
const pages = [...Object.entries(PAGES_BY_SERVICE), [undefined, WITHOUT_SERVICE] as const].flatMap(
  ([service, patterns]) =>
    words(patterns).map((page) => {
      // The name falls back to nameOf only when the entry has no equals sign. For /sos the split
      // gives one piece, so the name becomes sos; for /debug/reco=debug-reco-flow it gives two,
      // and the second is taken as it stands. An entry that ends in an equals sign would get an
      // empty name, because a default replaces undefined but not an empty string. Anything after a
      // second equals sign is dropped, so neither part may contain one. The pattern has to come
      // first in the destructuring, as the default for the name reads it. Its own default never
      // applies, since split gives at least one piece here.
      const [pattern = '', name = nameOf(pattern)] = page.split('=');
      // Each pattern keeps its own record, even when it shares its name with others, because the
      // two maps need different keys. The entry /symptomchecker/result/:id=myguide-result becomes
      // the service symptom_checker, the pattern /symptomchecker/result/:id and the name
      // myguide-result. From it the first map learns that the pattern is called myguide-result,
      // and the second that myguide-result belongs to symptom_checker. A changed name therefore
      // reaches both maps at once, but code elsewhere that looks pages up by name, such as the
      // table of business objects which the tests compare with these names, has to follow.
      return { service, pattern, name };
    }),
);

/** What analytics calls a page, by the pattern of its route. */
export const trackingPageIds: ReadonlyMap<string, string> = new Map(
  pages.map(({ pattern, name }) => [pattern, name]),
);

/** The service of a page, by what analytics calls the page. */
export const pageServiceNames: ReadonlyMap<string, string | undefined> = new Map(
  pages.map(({ name, service }) => [name, service]),
);
