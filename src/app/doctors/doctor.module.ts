import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { DoctorStoreModule } from './public/doctor-store.module';
import {
  doctorResultsGuard,
  doctorSearchGuard,
  doctorSearchIntroGuard,
  gatekeeperRedirectGuard,
} from './search/doctor-search.guards';

const searchPage = () => import('./search/doctor-search.page').then((m) => m.DoctorSearchPage);

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'search' },
  { path: 'search', pathMatch: 'full', canActivate: [doctorSearchGuard], loadComponent: searchPage },
  {
    path: 'search/intro',
    canActivate: [doctorSearchIntroGuard],
    loadComponent: () => import('./search/doctor-search-info.page').then((m) => m.DoctorSearchInfoPage),
  },
  { path: 'gatekeeper', canActivate: [gatekeeperRedirectGuard], loadComponent: searchPage },
  {
    path: 'list',
    pathMatch: 'full',
    canActivate: [doctorResultsGuard],
    loadComponent: () => import('./results/doctor-list.page').then((m) => m.DoctorListPage),
  },
  {
    path: 'list/map',
    canActivate: [doctorResultsGuard],
    loadComponent: () => import('./results/doctor-list-map.page').then((m) => m.DoctorListMapPage),
  },
  {
    path: 'list/:id',
    loadComponent: () => import('./detail/doctor-detail.page').then((m) => m.DoctorDetailPage),
  },
];

@NgModule({ imports: [DoctorStoreModule, RouterModule.forChild(routes)] })
export class DoctorModule {}
