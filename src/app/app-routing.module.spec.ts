import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { setUpApp } from '../testing/app';
import { appRoutes } from './app-routing.module';

it.each([
  ['/', '/onboarding/hello'],
  ['/?insurerId=32', '/onboarding/hello?insurerId=32'],
  ['/myguide/result/5', '/symptomchecker/result/5'],
  ['/navigator', '/assistant/not-supported'],
  ['/callback-appointment', '/telemedicine'],
  ['/flu-vaccination?from=mail', '/vaccination/start?from=mail'],
  ['/auth', '/auth'],
  ['/nowhere/at/all', '/page/home'],
])('%s leads to %s', async (address, target) => {
  setUpApp([provideRouter(appRoutes)]);
  await TestBed.inject(StorageService).set(StorageKey.PREVIEW_MODE, true);
  const router = TestBed.inject(Router);
  await router.navigateByUrl(address);
  expect(router.url).toBe(target);
});
