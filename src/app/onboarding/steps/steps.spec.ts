import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Actions } from '@ngrx/effects';
import { LegacyGuestActions } from '@vylo/identity/public/legacy-guest.store';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import type { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { TEXTS, setUpApp } from '../../../testing/app';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { GuestRegisterComponent } from './guest-register.component';
import { RecoFlowStartScreenComponent } from './reco-flow-start-screen.component';
import { RegisterComponent } from './register.component';
import { UserRegisterComponent } from './user-register.component';

const { common, vyloPlus } = TEXTS;
const { singleActionDescription: single, ...start } = vyloPlus.start;

async function open(component: Type<unknown>, actions: string[] = [], serviceFeature?: string) {
  const relay = new VyloPlusService({
    vyloPlusActions: actions as VyloPlusActionType[],
    serviceFeature,
  });
  setUpApp([provideRouter([{ path: '**', children: [] }]), { provide: VyloPlusService, useValue: relay }]);
  await TestBed.inject(Router).navigateByUrl('/lexikon/Tee%20%26%20Honig?filter=a%26b%2Bc#top');
  const heard: unknown[] = [];
  TestBed.inject(Actions).subscribe((action) => heard.push(action));
  relay.actionFinished$.subscribe((result) => heard.push(result));
  const fixture = TestBed.createComponent(component);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const tap = async (caption: string) => {
    [...page.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === caption)?.click();
    await fixture.whenStable();
  };
  const accept = async () => {
    page.querySelector<HTMLInputElement>('input[type=checkbox]')?.click();
    await fixture.whenStable();
  };
  return { accept, heard, page, tap };
}

const back = { path: ['/', 'lexikon', 'Tee & Honig'], query: { filter: 'a&b+c' } };
const backToUpload = { ...back, query: { ...back.query, startAccessCheck: 'Dossier.upload' } };
const left = { dismiss: true };

describe('start of the upgrade flow', () => {
  it.each`
    steps                                    | service               | title                                         | subtitle
    ${['KYC']}                               | ${'Dossier.upload'}   | ${start.title}                                | ${single.KYC.subtitle}
    ${['OPTIONAL_LOAD_INSURANCE_DETAIL']}    | ${'Dossier.upload'}   | ${start.title}                                | ${single.LOAD_INSURANCE_DETAIL.subtitle}
    ${['CHANGE_EMAIL']}                      | ${'Dossier.upload'}   | ${start.title}                                | ${start.lastActionSubtitle}
    ${['CONFIRM_EMAIL', 'PERSONAL_DETAILS']} | ${'Profile.complete'} | ${vyloPlus.eyeCatcher.COMPLETE_PROFILE.title} | ${start.multiActionSubtitle.replace('#actionCount#', '2')}
  `('introduces $steps of $service', async ({ steps, service, title, subtitle }) => {
    const { page, tap, heard } = await open(
      RecoFlowStartScreenComponent,
      ['START_SCREEN', ...steps],
      service,
    );
    expect(page.querySelector('h2 span:not(:empty)')?.textContent).toBe(title);
    expect(page.querySelector('h2 strong')?.textContent).toBe(subtitle);
    await tap(common.actions.start);
    expect(heard).toEqual([{}]);
  });
});

describe('offer of an account', () => {
  const { createAccount, login, start: begin } = common.actions;
  const reset = vyloPlus.summary.legacyGuestRegistration.resetHere;
  const finished = InsurerSelectActions.registerFromInsurerSelectFlowFinished();

  it.each`
    component                       | button           | heard
    ${RecoFlowStartScreenComponent} | ${begin}         | ${[RegisterActions.registerFromRecoFlowStarted({ redirectUrl: backToUpload }), left]}
    ${RegisterComponent}            | ${createAccount} | ${[RegisterActions.registerFromRecoFlowStarted({ redirectUrl: backToUpload }), left]}
    ${UserRegisterComponent}        | ${createAccount} | ${[RegisterActions.registerFromRecoFlowStarted({ redirectUrl: backToUpload }), finished]}
    ${GuestRegisterComponent}       | ${createAccount} | ${[LegacyGuestActions.migrateGuestUserClicked({ mode: 'signup' }), left]}
  `('by $component.name needs the terms accepted', async ({ component, button, heard: expected }) => {
    const { accept, heard, tap } = await open(component, ['START_SCREEN', 'REGISTER'], 'Dossier.upload');
    await tap(button);
    expect(heard).toEqual([]);
    await accept();
    await tap(button);
    expect(heard).toEqual(expected);
  });

  it.each`
    component                 | button   | heard
    ${RegisterComponent}      | ${login} | ${[RegisterActions.loginFromRecoFlowStarted({ redirectUrl: back }), left]}
    ${GuestRegisterComponent} | ${login} | ${[LegacyGuestActions.migrateGuestUserClicked({ mode: 'login' }), left]}
    ${GuestRegisterComponent} | ${reset} | ${[ProfileActions.resetAppClicked(), left]}
  `('by $component.name has the way "$button"', async ({ component, button, heard: expected }) => {
    const { tap, heard } = await open(component);
    await tap(button);
    expect(heard).toEqual(expected);
  });
});
