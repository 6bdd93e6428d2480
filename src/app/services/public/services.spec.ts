import { TestBed } from '@angular/core/testing';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { logger } from '@vylo/core/logger/logger';
import { loadFeatureToggleSuccess } from '@vylo/core/store/core.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { insurersByName } from '@vylo/profile/public/insurer-registry';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { BasicInsurance, UserProfile } from '@vylo/profile/public/user-profile';
import { AccessRequirementsService } from './access-requirements.service';
import { type ServiceName, serviceFeatureRegistry } from './service-feature-registry';
import { ServiceRepoService } from './service-repo.service';
import { selectOfferedServices } from './service-selectors';

function setUp(profile: Partial<UserProfile> = {}, isPreviewMode = false) {
  const { store } = setUpApp([], { isPreviewMode });
  const userProfile: UserProfile = { language: 'de', basicInsurance: null, trackingGroupId: -1, ...profile };
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  const switchOn = (...activeServices: string[]) =>
    store.dispatch(
      LayoutActions.loadLayoutSucceeded({ layoutConfig: { ...defaultLayout(), activeServices } }),
    );
  return { store, switchOn, services: TestBed.inject(ServiceRepoService) };
}

const insuredWith = (name: string, insurance: Partial<BasicInsurance> = {}): BasicInsurance => ({
  insurerId: insurersByName.get(name)?.id ?? null,
  ...insurance,
});

describe('services', () => {
  /** Those that are not there for everybody. */
  const particular: Record<string, [layoutKey: string, name: ServiceName]> = {
    campaign: ['STRIDEO_MARKETING_CAMPAIGN', 'StrideoMarketingCampaign'],
    approval: ['APPOINTMENT_APPROVAL', 'AppointmentApproval'],
    referral: ['APPOINTMENT_APPROVAL', 'AppointmentApproval.reportReferral'],
    emergency: ['APPOINTMENT_APPROVAL', 'AppointmentApproval.reportEmergencyTreatment'],
    booking: ['APPOINTMENT_BOOKING_GOSCHEDULE', 'AppointmentBookingGoschedule'],
    assistant: ['NAVIGATOR', 'Assistant'],
    coach: ['CORISAL_HEALTH_COACH', 'CorisalHealthCoach'],
    timeFrame: ['TESSAN_TIME_FRAME', 'TessanTimeFrame'],
    messages: ['MEDICAL_MESSAGES', 'MedicalMessage'],
    telemedicine: ['TELEMEDICINE', 'TelemedicineAppointment'],
    consultation: ['VACCINATION_CONSULTATION', 'VaccinationConsultation'],
    curated: ['CHRONIC_GUIDE', 'ChronicGuide.curatedContent'],
  };

  it.each`
    insurance                                      | active
    ${null}                                        | ${'booking messages'}
    ${{ insurerId: 'constructor' }}                | ${'booking messages'}
    ${insuredWith('SWICA')}                        | ${'booking messages'}
    ${insuredWith('Helsana')}                      | ${'booking messages telemedicine consultation'}
    ${insuredWith('Tessan', { modelId: '1' })}     | ${'campaign booking assistant messages telemedicine consultation'}
    ${insuredWith('Tessan', { modelId: '99' })}    | ${'campaign booking assistant timeFrame messages telemedicine consultation'}
    ${insuredWith('Duromel', { productId: '9' })}  | ${'approval emergency booking assistant messages telemedicine consultation'}
    ${insuredWith('Calvara', { productId: '12' })} | ${'approval referral emergency booking assistant messages telemedicine consultation'}
    ${insuredWith('Ostrel', { productId: '13' })}  | ${'assistant coach telemedicine consultation'}
  `('for $insurance are $active, beside those for everybody', ({ insurance, active }) => {
    const { services, switchOn } = setUp({ basicInsurance: insurance });
    const entries = Object.entries(particular);
    switchOn('ALLERGIES', ...entries.map(([, [layoutKey]]) => layoutKey));
    const found = entries.filter(([, [, name]]) => services.isActiveSync(name)).map(([word]) => word);
    expect(found.join(' ')).toBe(active);
    expect(services.isActiveSync('Allergies')).toBe(true);
  });

  it('come and go with the layout', () => {
    const { services, switchOn } = setUp();
    const seen: boolean[] = [];
    services.isActive('Dossier.upload').subscribe((isActive) => seen.push(isActive));
    switchOn('DOSSIER');
    switchOn('DOSSIER', 'ALLERGIES');
    switchOn('ALLERGIES');
    expect(seen).toEqual([false, true, false]);
  });

  it('are offered by their titles, but for those that people only meet on their way', () => {
    const { store, switchOn } = setUp({ basicInsurance: insuredWith('SWICA') });
    switchOn('ALLERGIES', 'TELEMEDICINE', 'DOSSIER', 'UNKNOWN');
    const offered = [...store.selectSignal(selectOfferedServices)().values()];
    expect(offered.map(({ title }) => title)).toEqual([TEXTS.services.ALLERGIES.title]);
  });

  it('each have a title of their own', () => {
    const shown = serviceFeatureRegistry.all.filter(({ isNeverShown }) => !isNeverShown);
    expect(shown.map(({ layoutKey }) => layoutKey).sort()).toEqual(Object.keys(TEXTS.services).sort());
  });

  it('wait for their feature toggle', () => {
    const { services, store, switchOn } = setUp();
    switchOn('VACCINATION_RECORDS');
    expect(services.isActiveSync('VaccinationRecords')).toBe(true);
    expect(services.isActiveSync('VaccinationRecords', 'myVaccinesUpload')).toBe(false);
    store.dispatch(loadFeatureToggleSuccess({ featureToggle: { myVaccinesUploadToggle: true } }));
    expect(services.isActiveSync('VaccinationRecords', 'myVaccinesUpload')).toBe(true);
  });
});

describe('what a service still needs', () => {
  const anna = { firstName: 'Anna', lastName: 'Muster', gender: 'f', birthdate: '1981-02-03' } as const;
  const loaded = { customerId: '1' };

  const missing = (service: string, raw?: boolean) =>
    TestBed.inject(AccessRequirementsService)
      .resolveRequiredActions(TestBed.inject(ServiceRepoService).getAccessChecks(service), raw)
      .join(' ');

  it.each`
    insurer      | group | service                 | steps
    ${undefined} | ${49} | ${'Allergies'}          | ${''}
    ${undefined} | ${49} | ${'Dossier'}            | ${''}
    ${undefined} | ${49} | ${'Dossier.upload'}     | ${'START_SCREEN REGISTER CONFIRM_EMAIL'}
    ${undefined} | ${49} | ${'VaccinationBooking'} | ${'START_SCREEN REGISTER CONFIRM_EMAIL PERSONAL_DETAILS'}
    ${undefined} | ${49} | ${'Profile.complete'}   | ${'START_SCREEN REGISTER CONFIRM_EMAIL PERSONAL_DETAILS'}
    ${'Tessan'}  | ${49} | ${'Profile.complete'}   | ${'START_SCREEN REGISTER CONFIRM_EMAIL PERSONAL_DETAILS LOAD_INSURANCE_DETAIL'}
    ${'Tessan'}  | ${49} | ${'Dossier.upload'}     | ${'START_SCREEN REGISTER CONFIRM_EMAIL'}
    ${'Tessan'}  | ${50} | ${'Dossier.upload'}     | ${'START_SCREEN REGISTER CONFIRM_EMAIL OPTIONAL_LOAD_INSURANCE_DETAIL'}
    ${'Helsana'} | ${50} | ${'Dossier.upload'}     | ${'START_SCREEN REGISTER CONFIRM_EMAIL'}
  `('of a guest with $insurer in group $group for $service: $steps', ({ insurer, group, service, steps }) => {
    setUp({ basicInsurance: insurer ? insuredWith(insurer) : null, trackingGroupId: group }, true);
    expect(missing(service)).toBe(steps);
  });

  it.each`
    insurance                         | service                      | steps
    ${insuredWith('Helsana')}         | ${'Symptomchecker'}          | ${''}
    ${insuredWith('Tessan')}          | ${'Symptomchecker'}          | ${'OPTIONAL_LOAD_INSURANCE_DETAIL'}
    ${insuredWith('Tessan', loaded)}  | ${'Symptomchecker'}          | ${''}
    ${insuredWith('Tessan')}          | ${'DoctorChat'}              | ${''}
    ${insuredWith('Ostrel')}          | ${'DoctorChat'}              | ${'START_SCREEN LOAD_INSURANCE_DETAIL'}
    ${insuredWith('Helsana')}         | ${'VaccinationConsultation'} | ${''}
    ${insuredWith('Tessan')}          | ${'VaccinationConsultation'} | ${'START_SCREEN LOAD_INSURANCE_DETAIL'}
    ${insuredWith('Helsana', loaded)} | ${'Profile.complete'}        | ${''}
    ${insuredWith('Helsana')}         | ${'Profile.kyc'}             | ${'START_SCREEN KYC'}
  `('of a registered user with $insurance for $service: $steps', ({ insurance, service, steps }) => {
    setUpRegistered({ basicInsurance: insurance });
    expect(missing(service)).toBe(steps);
  });

  it.each`
    status        | steps
    ${'ERROR'}    | ${'START_SCREEN KYC'}
    ${'PENDING'}  | ${'START_SCREEN KYC'}
    ${'VERIFIED'} | ${''}
  `(
    'before documents are shared, with an identity check that ended as $status: $steps',
    ({ status, steps }) => {
      setUpRegistered({ basicInsurance: insuredWith('Helsana'), pxlTransaction: { status } });
      expect(missing('DoctorDocumentSharingOndavia')).toBe(steps);
    },
  );

  function setUpRegistered(profile: Partial<UserProfile>) {
    const { store } = setUp({ ...anna, ...profile });
    const auth0ClientState = { idTokenClaims: { email_verified: true }, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
  }

  it('comes without introduction where the user was on the way already', () => {
    setUp({}, true);
    expect(missing('Dossier.upload', true)).toBe('REGISTER CONFIRM_EMAIL');
  });

  it('does not offer again what the user has skipped', () => {
    const basicInsurance = insuredWith('Tessan');
    const { store } = setUp({ basicInsurance, trackingGroupId: 50 }, true);
    store.dispatch(InsuranceModelActions.insuranceDetailsSkipped({ insurerId: basicInsurance.insurerId }));
    expect(missing('HomeRemedies.addToBookmarks')).toBe('START_SCREEN REGISTER');
  });

  it('is nothing for a service that only a link knows', () => {
    const logged = vi.spyOn(logger, 'error').mockReturnValue();
    setUp({}, true);
    expect(missing('Nothing.upload')).toBe('');
    expect(logged).toHaveBeenCalledWith('Service Nothing not found');
  });
});
