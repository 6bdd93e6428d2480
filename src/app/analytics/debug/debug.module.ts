/*
 * Maps the debug paths to their pages, relative to wherever this module is mounted. Each page is a
 * standalone component behind a dynamic import, so its code is fetched when its path is first
 * visited. The doctor and pharmacy store modules are imported beside the routes and so are set up
 * with this module, before one of its pages is created.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { PharmacyStoreModule } from '@vylo/pharmacy/public/pharmacy-store.module';

@NgModule({
  imports: [
    DoctorStoreModule,
    PharmacyStoreModule,
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./information/debug.page').then((m) => m.DebugPage),
      },
      { path: 'reco', loadComponent: () => import('./reco-debug.page').then((m) => m.RecoDebugPage) },
      {
        path: 'components',
        pathMatch: 'full',
        // Matches only when nothing follows components in the path; each selector page has its own
        // full path below instead of being a child, so it replaces this page and needs no outlet
        // in it.
        loadComponent: () => import('./components/debug-components.page').then((m) => m.DebugComponentsPage),
      },
      {
        path: 'components/location-selector',
        loadComponent: () =>
          import('./selectors/location-selector.page').then((m) => m.DebugLocationSelectorPage),
      },
      {
        path: 'components/doctor-selector',
        loadComponent: () =>
          import('./selectors/doctor-selector.page').then((m) => m.DebugDoctorSelectorPage),
      },
      {
        path: 'components/pharmacy-selector',
        loadComponent: () =>
          import('./selectors/pharmacy-selector.page').then((m) => m.DebugPharmacySelectorPage),
      },
      {
        path: 'components/country-selector',
        loadComponent: () =>
          import('./selectors/country-selector.page').then((m) => m.DebugCountrySelectorPage),
      },
      {
        path: 'components/dossier-selector',
        loadComponent: () =>
          import('./selectors/dossier-selector.page').then((m) => m.DebugDossierSelectorPage),
      },
    ]),
  ],
})
export class DebugModule {}
