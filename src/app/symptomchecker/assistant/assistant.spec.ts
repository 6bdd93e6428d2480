import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { TEXTS, servicesOffered, setUpApp } from '../../../testing/app';
import { getAssistantServiceConfig } from './assistant-service-config';
import { AssistantServicesPage } from './assistant-services.page';
import { assistantServiceTexts, assistantTexts } from './assistant-texts';
import { AssistantModule } from './assistant.module';

const telmed: BasicInsurance = { insurerId: '8', modelId: '5' };
const familyDoctor: BasicInsurance = { insurerId: '1580', productId: '6', modelId: '2' };
const { services, texts } = TEXTS.assistant.texts;

describe('assistant', () => {
  it.each([
    ['whose insurer is no partner', { insurerId: '1562' }, 'services', false, 'not-supported'],
    ['whose model is not known', { insurerId: '8' }, 'services', false, 'start'],
    ['whose model is not known any more', { insurerId: '8' }, 'start', true, 'start'],
    ['who open it', telmed, 'intro', false, 'start'],
    ['who have read the start page', telmed, 'start', true, 'services'],
  ])('leads those %s to a page that is for them', async (_who, insurance, path, isSkipped, target) => {
    setUpApp([provideRouter([{ path: 'assistant', loadChildren: () => AssistantModule }])], {
      cachedUserData: { language: 'de', basicInsurance: insurance },
    });
    await TestBed.inject(StorageService).set(StorageKey.DO_NOT_SHOW_START_OF_NAVIGATOR, isSkipped);
    const router = TestBed.inject(Router);
    await router.navigateByUrl(`/assistant/${path}`);
    expect(router.url).toBe(`/assistant/${target}`);
  });

  it('waits for the profile of those who have just logged in', async () => {
    const { store } = setUpApp(
      [provideRouter([{ path: 'assistant', loadChildren: () => AssistantModule }])],
      { cachedUserData: { language: 'de', basicInsurance: null } },
    );
    const auth0ClientState = { idTokenClaims: {}, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    const router = TestBed.inject(Router);
    const arrival = router.navigateByUrl('/assistant/services');
    await new Promise((resolve) => setTimeout(resolve));
    const userProfile = { userId: '1', language: 'de', basicInsurance: telmed } as const;
    store.dispatch(ProfileActions.loadUserProfileSucceeded({ userProfile }));
    await arrival;
    expect(router.url).toBe('/assistant/services');
  });

  it('lists what the backend recommends, and anew for another model', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { store } = setUpApp([importProvidersFrom(AssistantModule)], {
      cachedUserData: { language: 'de', basicInsurance: telmed },
    });
    const fixture = TestBed.createComponent(AssistantServicesPage);
    const page = fixture.nativeElement as HTMLElement;
    const cards = () => [...page.querySelectorAll('vylo-link-card strong')].map((card) => card.textContent);
    const request = () =>
      TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('/navigator'));

    fixture.componentInstance.ionViewWillEnter();
    request().flush(null, { status: 500, statusText: 'Down' });
    await fixture.whenStable();
    page.querySelector<HTMLElement>(`[aria-label="${TEXTS.common.actions.retry}"]`)?.click();
    store.dispatch(servicesOffered('DOCTOR_CHAT', 'APPOINTMENT_APPROVAL'));
    request().flush({
      services: ['SYMPTOM_CHECKER', 'DOCTOR_CHAT', 'APPOINTMENT_APPROVAL', 'SLEEP_COACH', 'DOSSIER'],
    });
    await fixture.whenStable();
    const { DOCTOR_CHAT, DOSSIER, SYMPTOM_CHECKER } = services.DEFAULT;
    expect(cards()).toEqual([SYMPTOM_CHECKER, DOCTOR_CHAT, DOSSIER].map(({ label }) => label));

    const userProfile = { language: 'de', basicInsurance: familyDoctor } as const;
    store.dispatch(ProfileActions.loadUserProfileSucceeded({ userProfile }));
    await fixture.whenStable();
    expect(cards()).toEqual([]);
    request().flush({ services: ['DOCTOR_SEARCH'] });
    await fixture.whenStable();
    expect(cards()).toEqual([services.DEFAULT.DOCTOR_SEARCH.gk.notLoaded.label]);
  });

  it('leads to the family practice those who have to see it first', () => {
    const known = { ...familyDoctor, gkProviderId: 'praxis-am-see', gkProviderInfo: 'Praxis am See' };
    const linkFor = (insurance: BasicInsurance) =>
      getAssistantServiceConfig('DOCTOR_SEARCH', insurance).assistantLink;
    expect(linkFor(known)).toBe('/doctor/list/praxis-am-see');
    expect(linkFor(familyDoctor)).toMatch(/^\/auth\/profile\/data\/insurance\?/);
    expect(linkFor({ ...familyDoctor, customerId: '1' })).toBe('/doctor/search/intro');
    expect(linkFor(telmed)).toBe('/doctor/search/intro');
    expect(assistantServiceTexts('DOCTOR_SEARCH', known, TEXTS).note).toBe('Praxis am See');
  });

  it('speaks of the very model of the user', () => {
    const plexicor = { insurerId: '1580', productId: '12' };
    expect(assistantServiceTexts('MEDICATION', plexicor, TEXTS)).toEqual(services.DUROMEL.MEDICATION[12]);
    expect(assistantServiceTexts('MEDICATION', telmed, TEXTS)).toEqual(services.DEFAULT.MEDICATION);
    expect(assistantTexts(plexicor, TEXTS)).toBe(texts.DUROMEL[12]);
    expect(assistantTexts({ insurerId: '8', modelId: '4' }, TEXTS)).toBe(texts.DEFAULT);
  });
});
