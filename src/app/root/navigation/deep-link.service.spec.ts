import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { IncomingLinksService } from '@vylo/core/device/incoming-links.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { handleDeepLink } from '@vylo/core/store/core.actions';
import { Subject } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { DeepLinkService } from './deep-link.service';

function setUp({ launchUrl }: { launchUrl?: string } = {}) {
  const urlOpened$ = new Subject<string>();
  const dynamicLinkOpened$ = new Subject<string>();
  setUpApp([
    { provide: NativeAppService, useValue: { launchUrl: () => Promise.resolve(launchUrl), urlOpened$ } },
    { provide: IncomingLinksService, useValue: { dynamicLinkOpened$, fileShared$: new Subject() } },
  ]);
  const followed: { url: string; parameters: Record<string, string> }[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(handleDeepLink))
    .subscribe(({ url, parameters }) => followed.push({ url, parameters }));
  return { links: TestBed.inject(DeepLinkService), urlOpened$, dynamicLinkOpened$, followed };
}

const SHARED = 'ch.vylo.app.dev://dossier/share?shareFileUrl=x';
const followedShare = {
  url: '/dossier/share',
  parameters: { shareFileUrl: 'x', fromDynamicLink: 'false' },
};

describe('links from outside', () => {
  it.each([
    ['https://app.vylo.example/dossier', true],
    ['https://stg-app.vylo.example', true],
    ['https://login.vylo.example/u/confirm', true],
    ['ch.vylo.app://dossier/share', true],
    ['ch.vylo.app.dev://login.vylo.example/auth/login?code=1', false],
    ['ch.vylo.app.stg://stg-login.vylo.example/auth/login', false],
    ['http://app.vylo.example/dossier', false],
    ['https://app.vylo.example.evil.example/dossier', false],
    ['https://app.vylo.example@evil.example/', false],
    ['ch.vylo.app.evil://dossier', false],
    [undefined, false],
  ])('%s is one: %s', (url, expected) => {
    expect(setUp().links.isDeepLink(url)).toBe(expected);
  });

  it.each([
    ['https://app.vylo.example/doctor/search?name=M%C3%BCller&name=Meier', '/doctor/search', 'Meier'],
    ['https://app.vylo.example/lexikon/hausmittel/R%C3%BCbe?name=a%20b', '/lexikon/hausmittel/Rübe', 'a b'],
    ['https://app.vylo.example//doctor', '/doctor', undefined],
    ['ch.vylo.app://doctor/search?name=a', '/doctor/search', 'a'],
  ])('%s opens %s', (url, path, name) => {
    const link = setUp().links.parseDeepLink(url);
    expect([link.path, link.query['name']]).toEqual([path, name]);
  });

  it('are followed when they open the app, once, and while it runs', async () => {
    const { links, urlOpened$, followed } = setUp({ launchUrl: SHARED });
    await links.registerListeners();
    urlOpened$.next(SHARED);
    expect(followed).toEqual([followedShare]);

    urlOpened$.next('https://app.vylo.example/');
    urlOpened$.next('https://elsewhere.example/doctor');
    urlOpened$.next('https://app.vylo.example/doctor');
    expect(followed.map(({ url }) => url)).toEqual(['/dossier/share', '/doctor']);
  });

  it('go on after one that is broken', async () => {
    const { links, dynamicLinkOpened$, followed } = setUp({ launchUrl: 'https://app.vylo.example/%E0%A4%A' });
    await expect(links.registerListeners()).rejects.toThrow();
    dynamicLinkOpened$.next('https://short.example/doctor');
    expect(followed).toEqual([{ url: '/doctor', parameters: { fromDynamicLink: 'true' } }]);
  });
});
