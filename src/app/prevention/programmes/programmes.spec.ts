import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { insurersByName } from '@vylo/profile/public/insurer-registry';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { TEXTS, servicesOffered, setUpApp } from '../../../testing/app';
import { strideoEmailReSendClicked } from '../public/strideo.actions';
import { ResourcesModule } from './resources/resources.module';
import { SkinCheckModule } from './skin-check/skin-check.module';
import { StrideoMarketingCampaignModule } from './strideo-marketing-campaign/strideo-marketing-campaign.module';

const insuredWith = (name: string, insurance: Partial<BasicInsurance> = {}): BasicInsurance => ({
  insurerId: insurersByName.get(name)?.id ?? null,
  ...insurance,
});

async function visit(address: string, basicInsurance: BasicInsurance | null = null) {
  const { store } = setUpApp(
    [
      provideRouter([
        { path: 'resources', loadChildren: () => ResourcesModule },
        { path: 'skin-check', loadChildren: () => SkinCheckModule },
        { path: 'strideo-marketing-campaign', loadChildren: () => StrideoMarketingCampaignModule },
        { path: '**', children: [] },
      ]),
    ],
    { cachedUserData: { language: 'de', basicInsurance } },
  );
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const harness = await RouterTestingHarness.create(address);
  await harness.fixture.whenStable();
  const page = harness.routeNativeElement;
  const cards = [...(page?.querySelectorAll('vylo-card') ?? [])].map(({ textContent }) => textContent.trim());
  return { store, seen, harness, page, cards };
}

describe('the skin check', () => {
  it.each([
    ['Tessan', { modelId: '2' }, 'vorher in Ihrer Hausarztpraxis.'],
    ['Tessan', { modelId: '5' }, 'vorher bei der Telemedizin.'],
    ['Duromel', { productId: '12' }, 'vorher in Ihrer Hausarztpraxis oder bei der Telemedizin.'],
    ['Tessan', { modelId: '1' }, 'Je nach Versicherungsmodell'],
    ['Helsana', {}, 'Je nach Versicherungsmodell'],
  ])('says whom people with %s %o see first', async (name, insurance, text) => {
    const { cards } = await visit('/skin-check/start', insuredWith(name, insurance));
    expect(cards).toEqual([expect.stringContaining(text)]);
  });

  it.each([
    ['onlinedoctor', insuredWith('Duromel'), ['bei Duromel Versicherte weniger'], '/duromel'],
    ['onlinedoctor', insuredWith('Helsana'), ['Sie bezahlen selbst. Den Preis'], '/de'],
    ['onlinedoctor', null, [], '/de'],
    ['derma2go', null, ['Sie bezahlen selbst. Den Preis'], 'derma2go.example/de'],
    ['somebody', insuredWith('Tessan'), [], undefined],
  ])('opens %s with what holds for %o', async (provider, insurance, conditions, url) => {
    const { cards, page, seen } = await visit(`/skin-check/overview/${provider}`, insurance);
    expect(cards).toEqual(conditions.map((text) => expect.stringContaining(text)));
    page?.querySelector<HTMLButtonElement>('ion-footer button')?.click();
    const opened = seen.flatMap((action) => ('url' in action ? [action.url] : []));
    expect(opened).toEqual(url ? [expect.stringMatching(`${url}$`)] : []);
  });

  it.each([
    ['dermatologie', insuredWith('Tessan'), 'VYLO-RESOURCES-PRE-INAPPBROWSER'],
    ['dermatologie', null, 'VYLO-SKIN-CHECK-START-PAGE'],
    ['astrologie', insuredWith('Tessan'), 'VYLO-SKIN-CHECK-START-PAGE'],
  ])('has a page for who comes from elsewhere with %s and %o', async (service, insurance, found) => {
    const { page } = await visit(`/resources/pre-inappbrowser/${service}`, insurance);
    expect(page?.tagName).toBe(found);
  });
});

describe('the e-mail with the points', () => {
  async function request(showSuccessNotification: boolean) {
    const visited = await visit('/strideo-marketing-campaign');
    // A second tap sends no second e-mail.
    visited.store.dispatch(strideoEmailReSendClicked({ showSuccessNotification }));
    visited.store.dispatch(strideoEmailReSendClicked({ showSuccessNotification }));
    const call = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('promotion-code'));
    return { ...visited, call };
  }

  it.each([
    [false, go({ path: ['/strideo-marketing-campaign/overview'], extras: { state: { isSent: true } } })],
    [true, notifySuccess({ message: TEXTS.auth.messages.sentEmailConfirmation })],
  ])('is confirmed, asked for again: %s', async (isAgain, answer) => {
    const { call, seen } = await request(isAgain);
    call.flush(null);
    expect(seen.at(-1)).toEqual(answer);
  });

  it('has not been sent to who comes by a link', async () => {
    const { store } = await visit('/strideo-marketing-campaign', insuredWith('Tessan'));
    store.dispatch(servicesOffered('STRIDEO_MARKETING_CAMPAIGN'));
    const router = TestBed.inject(Router);
    const endReadErrors = vi.spyOn(TestBed.inject(NotifyService), 'endReadErrors');
    const [start, overview] = ['/strideo-marketing-campaign/start', '/strideo-marketing-campaign/overview'];
    await router.navigateByUrl(overview);
    expect(router.url).toBe(start);
    expect(endReadErrors).not.toHaveBeenCalled();
    await router.navigateByUrl(overview, { state: { isSent: true } });
    expect(router.url).toBe(overview);
    // Else "that did not work" stands above it.
    expect(endReadErrors).toHaveBeenCalled();
  });

  it('pulls nobody back who has gone elsewhere meanwhile', async () => {
    const { call, harness, seen } = await request(false);
    await harness.navigateByUrl('/page/dossier');
    call.flush(null);
    expect(seen.map(({ type }) => type)).not.toContain(go.type);
  });

  it('can be asked for again after a failure', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { call, seen, store } = await request(false);
    call.flush(null, { status: 500, statusText: 'Down' });
    expect(seen.at(-1)).toEqual(notifyError({ message: TEXTS.common.error.actionFailed }));
    store.dispatch(strideoEmailReSendClicked({ showSuccessNotification: false }));
    TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('promotion-code'));
  });
});
