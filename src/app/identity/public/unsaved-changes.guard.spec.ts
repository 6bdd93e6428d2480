import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import type { Auth0ClientState } from './session.types';
import { SharedAuthActions } from './shared-auth.store';
import { type Observable, of } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { UnsavedChangesGuard } from './unsaved-changes.guard';

let answer: boolean | Observable<boolean>;

@Component({ selector: 'vylo-form', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class FormPage {
  vyloCanLeave() {
    return answer;
  }
}

@Component({ selector: 'vylo-other', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class OtherPage {}

const loggedIn: Auth0ClientState = { idTokenClaims: { email: 'anna@example.ch' }, user: null };
const loggedOut: Auth0ClientState = { idTokenClaims: null, user: null };

async function leave(from: string, to: string, auth0ClientState = loggedIn, isPreviewMode = false) {
  const canDeactivate = [UnsavedChangesGuard];
  const routes = [
    { path: 'form', component: FormPage, canDeactivate },
    { path: 'other', component: OtherPage, canDeactivate },
  ];
  const { store } = setUpApp([provideRouter(routes)], { isPreviewMode });
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
  const harness = await RouterTestingHarness.create(from);
  await harness.navigateByUrl(to).catch(() => undefined);
  return TestBed.inject(Router).url;
}

it.each([
  ['keeps a user who wants to stay', loggedIn, false, of(false), '/form'],
  ['lets a user go who says so', loggedIn, false, of(true), '/other'],
  ['asks in preview, too', loggedOut, true, false, '/form'],
  ['never keeps who has lost the session', loggedOut, false, of(false), '/other'],
])('%s', async (_what, session, isPreviewMode, pageAnswer, url) => {
  answer = pageAnswer;
  expect(await leave('/form', '/other', session, isPreviewMode)).toBe(url);
});

it('lets go of a page that has nothing to ask', async () => {
  expect(await leave('/other', '/form')).toBe('/form');
});
