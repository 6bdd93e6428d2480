import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { RouteReuseStrategy, provideRouter } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { go, inAppBrowserOpen, notifyError } from '@vylo/core/store/core.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { TEXTS, loggedIn, servicesOffered, setUpApp } from '../../../testing/app';
import { openPages } from '../../../testing/pages';
import type { ChronicGuideServiceEntry } from '../public/chronic-guide-page';
import { ChronicGuideActions } from '../public/chronic-guide.actions';
import { ChronicGuideModule } from './chronic-guide.module';

interface IonicPage {
  ionViewWillEnter?(): void;
}

const entry = (id: string, fields: object) => ({ sys: { type: 'Entry', id }, fields });
const page = (slug: string, title: string) =>
  entry(slug, {
    slug,
    heading1: title,
    trackingGroupId: 0,
    trackingGroupIdEnd: 9,
    insurer: [entry('All', { name: 'All' })],
  });

async function visit() {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    provideRouter([{ path: 'chronic-guide', loadChildren: () => ChronicGuideModule }]),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ]);
  store.dispatch(loggedIn);
  store.dispatch(servicesOffered('CHRONIC_GUIDE'));
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const { harness, settle, tap } = await openPages();
  const backend = TestBed.inject(HttpTestingController);
  return {
    store,
    seen,
    settle,
    tap,
    text: () => harness.routeNativeElement?.textContent ?? '',
    open: async (address: string) => {
      const opened = (await harness.navigateByUrl(`/chronic-guide/${address}`)) as IonicPage;
      opened.ionViewWillEnter?.();
      await settle();
    },
    requests: (type: string) =>
      backend.match(({ params, url }) => url.endsWith('/entries') && params.get('content_type') === type),
  };
}

describe('the pages of the guide', () => {
  it('wait after a reload until the profile tells what is for the user', async () => {
    const { open, requests, settle, store, text } = await visit();
    await open('overview');
    expect(requests('chronicGuidePage')).toEqual([]);
    const userProfile = { userId: 'me', language: 'de', basicInsurance: null, trackingGroupId: 5 } as const;
    store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
    requests('chronicGuidePage')[0]?.flush({ items: [page('a', 'Asthma')] });
    await settle();
    expect(text()).toContain('Asthma');
  });

  it('show the disease of their own address, whatever was open before', async () => {
    const { open, requests, settle, store, tap, text } = await visit();
    await open('a');
    requests('chronicGuidePage')[0]?.flush({ items: [page('a', 'Asthma')] });
    await settle();
    expect(text()).toContain('Asthma');
    await open('b');
    expect(text()).not.toContain('Asthma');
    requests('chronicGuidePage')[0]?.flush(null, { status: 500, statusText: 'Down' });
    await settle();
    await tap(TEXTS.common.actions.retry);
    requests('chronicGuidePage')[0]?.flush({ items: [page('b', 'Burnout')] });
    await settle();
    expect(text()).toContain('Burnout');
    await open('a');
    expect(text()).toContain('Asthma');
    expect(requests('chronicGuidePage')).toEqual([]);
    store.dispatch(ProfileActions.languageUpdated({ lang: 'fr' }));
    await open('a');
    requests('chronicGuidePage')[0]?.flush({ items: [page('a', 'Asthme')] });
    await settle();
    expect(text()).toContain('Asthme');
  });

  it('leave phone numbers to the phone', async () => {
    const outside = vi.spyOn(window, 'open').mockReturnValue(null);
    const { open, requests, seen, settle, tap } = await visit();
    await open('intro/advice');
    const fields = {
      slug: 'advice',
      primaryButtonText: 'Call',
      primaryButtonLink: 'tel:+41445550120',
      secondaryButtonText: 'Read',
      secondaryButtonLink: 'https://advice.example/',
    };
    requests('chronicGuideExternalIntroPage')[0]?.flush({ items: [entry('advice', fields)] });
    await settle();
    await tap('Call');
    expect(outside).toHaveBeenCalledWith('tel:+41445550120', '_self', 'noopener');
    expect(seen.map(({ type }) => type)).not.toContain(inAppBrowserOpen.type);
    await tap('Read');
    expect(outside).toHaveBeenCalledTimes(1);
    expect(seen.at(-1)).toEqual(inAppBrowserOpen({ url: 'https://advice.example/', obfuscateUrl: true }));
  });
});

const inside = { internalLink: '/doctor/search?specialty=1022' };
const outside = { externalLink: 'https://help.example/' };

it.each<[Partial<ChronicGuideServiceEntry>, Action]>([
  [inside, go({ path: ['/doctor/search'], query: { specialty: '1022' } })],
  [{ ...inside, ...outside }, go({ path: ['/doctor/search'], query: { specialty: '1022' } })],
  [outside, inAppBrowserOpen({ url: outside.externalLink, obfuscateUrl: true })],
  [{}, notifyError({ message: TEXTS.common.error.actionFailed })],
])('a service with %o leads on', async (links, action) => {
  vi.spyOn(logger, 'warn').mockReturnValue();
  const { open, seen, store } = await visit();
  await open('start');
  const service = { id: 'help', tessanLabel: false, ...links };
  store.dispatch(ChronicGuideActions.serviceClicked({ service, position: 1 }));
  expect(seen.at(-1)).toEqual(action);
});
