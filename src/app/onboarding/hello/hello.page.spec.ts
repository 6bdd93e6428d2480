import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Actions } from '@ngrx/effects';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import { importProvidersFrom } from '@angular/core';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { HelloPageActions } from '@vylo/onboarding/public/insurer-select.actions';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { HelloPage } from './hello.page';

const { common, auth } = TEXTS;

async function open(address = '/', trackingGroupId = 80) {
  setUpApp(
    [
      provideRouter([{ path: '**', children: [] }]),
      importProvidersFrom(StoreRouterConnectingModule.forRoot()),
    ],
    { isPreviewMode: true, cachedUserData: { language: 'de', basicInsurance: null, trackingGroupId } },
  );
  await TestBed.inject(Router).navigateByUrl(address);
  const fixture = TestBed.createComponent(HelloPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const buttons = [...page.querySelectorAll('button')];
  return { captions: buttons.map((button) => button.textContent.trim()), buttons };
}

describe('first page', () => {
  it.each`
    button                           | address                      | action
    ${common.actions.registerNow}    | ${'/'}                       | ${RegisterActions.registerFromHelloPageStarted()}
    ${common.actions.explorePreview} | ${'/'}                       | ${HelloPageActions.getStartedClicked({})}
    ${common.actions.explorePreview} | ${'/?insurerId=8'}           | ${HelloPageActions.getStartedClicked({ insurerId: '8' })}
    ${common.actions.explorePreview} | ${'/?insurerId=constructor'} | ${HelloPageActions.getStartedClicked({})}
    ${auth.actions.loginHere}        | ${'/'}                       | ${LoginPageActions.loginClicked({ mode: 'login' })}
    ${auth.loginHelp.link}           | ${'/'}                       | ${LoginPageActions.needHelpClicked()}
  `('offers "$button" at $address', async ({ button, address, action }) => {
    const { captions, buttons } = await open(address);
    const seen: unknown[] = [];
    TestBed.inject(Actions).subscribe((next) => seen.push(next));
    buttons[captions.indexOf(button)]?.click();
    expect(seen).toEqual([action]);
  });

  it('expects an account of some', async () => {
    const { captions } = await open('/', 5);
    expect(captions).toContain(common.actions.createAccount);
    expect(captions).not.toContain(common.actions.explorePreview);
  });
});
