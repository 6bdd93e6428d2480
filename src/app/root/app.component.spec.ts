import { importProvidersFrom, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { Router, provideRouter } from '@angular/router';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import { appReady, appResumed } from '@vylo/core/store/core.actions';
import { LockScreenActions } from '@vylo/identity/public/lock-screen.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../testing/app';
import { AppComponent } from './app.component';
import { SecondWaveService } from './start/second-wave.service';

async function setUp() {
  await TestBed.configureTestingModule({ imports: [AppComponent] }).compileComponents();
  const secondWave = { load: () => Promise.resolve(true), isOutOfReach: signal(false) };
  const { store } = setUpApp([
    provideRouter([{ path: '**', children: [] }]),
    importProvidersFrom(StoreRouterConnectingModule.forRoot()),
    { provide: SecondWaveService, useValue: secondWave },
  ]);
  store.dispatch(appReady());
  const fixture = TestBed.createComponent(AppComponent);
  return { store, fixture, outlet: () => fixture.debugElement.query(By.css('ion-router-outlet')) };
}

it('shows nothing between a session that is given up and the login page, but the emergency numbers', async () => {
  const { store, fixture, outlet } = await setUp();
  const app = (fixture.nativeElement as HTMLElement).querySelector('ion-app');
  const goTo = async (address: string) => {
    await TestBed.inject(Router).navigateByUrl(address);
    await fixture.whenStable();
    return app?.inert;
  };
  const show = async () => {
    outlet().triggerEventHandler('stackDidChange');
    await fixture.whenStable();
    return app?.inert;
  };
  expect(await goTo('/dossier')).toBe(false);
  store.dispatch(LockScreenActions.sessionVerificationCancelled());
  await fixture.whenStable();
  expect(app?.inert).toBe(true);
  await goTo('/page/home');
  expect(await show()).toBe(true);
  expect(await goTo('/auth/login')).toBe(true);
  expect(await show()).toBe(false);
  expect(await goTo('/page/home')).toBe(false);
  await goTo('/sos');
  store.dispatch(SharedAuthActions.userSessionExpired());
  await fixture.whenStable();
  expect(app?.inert).toBe(false);
});

it('hides the page from the moment the app is locked, not only when the lock screen has risen', async () => {
  const { store, fixture, outlet } = await setUp();
  const opacity = async () => {
    await fixture.whenStable();
    return getComputedStyle(outlet().nativeElement as HTMLElement).opacity;
  };
  expect(await opacity()).toBe('1');
  store.dispatch(LockScreenActions.appLocked({ unlockAction: appResumed() }));
  expect(await opacity()).toBe('0');
  store.dispatch(LockScreenActions.appUnlocked());
  expect(await opacity()).toBe('1');
});
