import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { NEVER } from 'rxjs';
import { setUpApp } from '../../testing/app';
import { AccessCheckEffects } from './access-check.effects';

it.each([
  ['/dossier?startAccessCheck=Dossier.upload&tab=2', '/dossier?tab=2', ['REGISTER', 'CONFIRM_EMAIL']],
  ['/dossier?startAccessCheck=Dossier', '/dossier', []],
])('%s leads to %s and to the missing steps', async (link, page, vyloPlusActions) => {
  const openVyloPlusModal = vi.fn(() => NEVER);
  setUpApp([
    provideRouter([{ path: 'dossier', children: [] }]),
    { provide: VyloPlusModalService, useValue: { openVyloPlusModal } },
    importProvidersFrom(
      StoreRouterConnectingModule.forRoot(),
      EffectsModule.forFeature([AccessCheckEffects]),
    ),
  ]);
  const router = TestBed.inject(Router);
  await router.navigateByUrl(link);
  await vi.waitFor(() => expect(router.url).toBe(page));
  expect(openVyloPlusModal).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ vyloPlusActions }));
});
