import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import { importProvidersFrom } from '@angular/core';
import { LockScreenActions } from '@vylo/identity/public/lock-screen.store';
import { setUpApp } from '../../testing/app';
import { AppComponent } from './app.component';

it('shows nothing between a session that is given up and the login page', async () => {
  await TestBed.configureTestingModule({ imports: [AppComponent] }).compileComponents();
  const { store } = setUpApp([
    provideRouter([{ path: '**', children: [] }]),
    importProvidersFrom(StoreRouterConnectingModule.forRoot()),
  ]);
  const fixture = TestBed.createComponent(AppComponent);
  const app = (fixture.nativeElement as HTMLElement).querySelector('ion-app');
  const goTo = async (address: string) => {
    await TestBed.inject(Router).navigateByUrl(address);
    await fixture.whenStable();
    return app?.inert;
  };
  expect(await goTo('/dossier')).toBe(false);
  store.dispatch(LockScreenActions.sessionVerificationCancelled());
  await fixture.whenStable();
  expect(app?.inert).toBe(true);
  expect(await goTo('/page/home')).toBe(true);
  expect(await goTo('/auth/login')).toBe(false);
  expect(await goTo('/page/home')).toBe(false);
});
