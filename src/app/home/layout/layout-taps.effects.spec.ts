import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { go, inAppBrowserOpen, notifyError } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { TEXTS, setUpApp } from '../../../testing/app';
import { LayoutTapsEffects } from './layout-taps.effects';

const spotlight = (links: { routerLink?: string; externalLink?: string }) =>
  LayoutActions.spotlightCardClicked({ ...links, spotlightType: 'TEXT', side: 'front', step: 0 });
const shortcut = (type: string) => LayoutActions.shortcutClicked({ config: { order: 1, type } });

it.each<{ what: string; tap: Action; leadsTo: Action[] }>([
  {
    what: 'a spotlight',
    tap: spotlight({ routerLink: '/doctor/search?specialty=eye&from=home' }),
    leadsTo: [go({ path: ['/doctor/search'], query: { specialty: 'eye', from: 'home' } })],
  },
  {
    what: 'a spotlight with an address outside',
    tap: spotlight({ routerLink: '/doctor', externalLink: 'https://example.com' }),
    leadsTo: [inAppBrowserOpen({ url: 'https://example.com' })],
  },
  {
    what: 'a spotlight without any',
    tap: spotlight({}),
    leadsTo: [notifyError({ message: TEXTS.common.error.actionFailed })],
  },
  {
    what: 'a shortcut to a service',
    tap: shortcut('MEDICATION'),
    leadsTo: [go({ path: ['/medifinder'], query: undefined })],
  },
  {
    what: 'the shortcut to an upload',
    tap: shortcut('UPLOAD_MEDICAL_DOCUMENT'),
    leadsTo: [go({ path: ['/page/dossier'], query: { upload: true } })],
  },
  { what: 'a shortcut that this version does not know', tap: shortcut('HOLOGRAM'), leadsTo: [] },
])('a tap on $what leads where it should', ({ tap, leadsTo }) => {
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([LayoutTapsEffects]))]);
  const seen: Action[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(go, inAppBrowserOpen, notifyError))
    .subscribe((action) => seen.push(action));
  store.dispatch(tap);
  expect(seen).toEqual(leadsTo);
});
