import type { Routes } from '@angular/router';
import { UnsavedChangesGuard } from '@vylo/identity/public/unsaved-changes.guard';
import { accountGuard, visitorGuard } from '@vylo/identity/public/account.guard';
import { loadedProfileGuard } from './data/loaded-profile.guard';

export const profileRoutes: Routes = [
  {
    path: 'overview',
    canActivate: [visitorGuard],
    data: { preload: true },
    loadComponent: () => import('./overview/profile-overview.page').then((m) => m.ProfileOverviewPage),
  },
  {
    path: 'data',
    canActivate: [accountGuard],
    data: { preload: true },
    loadComponent: () => import('./data/profile-data.page').then((m) => m.ProfileDataPage),
  },
  {
    path: 'data/personal',
    canActivate: [accountGuard, loadedProfileGuard],
    canDeactivate: [UnsavedChangesGuard],
    loadComponent: () => import('./data/profile-data-personal.page').then((m) => m.ProfileDataPersonalPage),
  },
  {
    path: 'data/insurance',
    canActivate: [accountGuard, loadedProfileGuard],
    canDeactivate: [UnsavedChangesGuard],
    loadComponent: () => import('./data/profile-data-insurance.page').then((m) => m.ProfileDataInsurancePage),
  },
  {
    path: 'health-information',
    canActivate: [accountGuard],
    canDeactivate: [UnsavedChangesGuard],
    loadComponent: () =>
      import('./health-information/health-information.page').then((m) => m.ProfileHealthInformationPage),
  },
  {
    path: 'settings',
    canActivate: [accountGuard],
    data: { preload: true },
    loadComponent: () => import('./settings/profile-settings.page').then((m) => m.ProfileSettingsComponent),
  },
  {
    path: 'settings-guest',
    canActivate: [visitorGuard],
    loadComponent: () =>
      import('./settings/profile-settings-guest.page').then((m) => m.ProfileSettingsGuestComponent),
  },
  { path: 'legal', loadComponent: () => import('./help/auth-legal.page').then((m) => m.AuthLegalPage) },
  { path: '**', redirectTo: 'overview' },
];
