import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { selectSearch } from '../public/pharmacy.store';
import { PharmacyStoreModule } from '../public/pharmacy-store.module';
import { knownServiceGuard, knownServiceGroupGuard } from './known-service.guards';

const resultsGuard = searchedGuard(selectSearch, '/my-pharmacies/search');

const routes: Routes = [
  {
    path: 'search',
    loadComponent: () => import('./pharmacy-search.page').then((m) => m.PharmacySearchPage),
  },
  {
    path: 'list',
    pathMatch: 'full',
    canActivate: [resultsGuard],
    loadComponent: () => import('./pharmacy-search-result.page').then((m) => m.PharmacySearchResultPage),
  },
  {
    path: 'list/map',
    canActivate: [resultsGuard],
    loadComponent: () => import('./pharmacy-list-map.page').then((m) => m.PharmacyListMapPage),
  },
  {
    path: 'list/:id',
    loadComponent: () => import('./pharmacy-detail.page').then((m) => m.PharmacyDetailPage),
  },
  {
    path: 'services/:serviceKey',
    canActivate: [knownServiceGuard],
    loadComponent: () => import('./pharmacy-service-detail.page').then((m) => m.PharmacyServiceDetailPage),
  },
  {
    path: 'services/group/:groupKey',
    canActivate: [knownServiceGroupGuard],
    loadComponent: () =>
      import('./pharmacy-service-group-detail.page').then((m) => m.PharmacyServiceGroupDetailPage),
  },
  { path: '', pathMatch: 'full', redirectTo: 'search' },
];

@NgModule({ imports: [PharmacyStoreModule, RouterModule.forChild(routes)] })
export class MyPharmaciesModule {}
