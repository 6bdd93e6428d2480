import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { insurerGuard } from '@vylo/profile/public/insurer.guard';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { connectionQuestionsGuard, connectGuard, disconnectGuard } from './connection/connection.guards';
import { DoctorConnectEffects } from './connection/doctor-connect.effects';
import { MedicalMessageStoreModule } from './medical-message/medical-message-store.module';
import { selectSearch } from './public/doctor-item.store';
import { doctorConnectFeature } from './public/doctor-connect.store';
import { DoctorStoreModule } from './public/doctor-store.module';
import { doctorSearchIntroGuard, gatekeeperRedirectGuard } from './search/doctor-search.guards';

const resultsGuard = searchedGuard(selectSearch, '/doctor/search');
const searchPage = () => import('./search/doctor-search.page').then((m) => m.DoctorSearchPage);

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'search' },
  { path: 'search', pathMatch: 'full', canActivate: [insurerGuard], loadComponent: searchPage },
  {
    path: 'search/intro',
    canActivate: [doctorSearchIntroGuard],
    loadComponent: () => import('./search/doctor-search-info.page').then((m) => m.DoctorSearchInfoPage),
  },
  { path: 'gatekeeper', canActivate: [gatekeeperRedirectGuard], loadComponent: searchPage },
  {
    path: 'list',
    pathMatch: 'full',
    canActivate: [resultsGuard],
    loadComponent: () => import('./results/doctor-list.page').then((m) => m.DoctorListPage),
  },
  {
    path: 'list/map',
    canActivate: [resultsGuard],
    loadComponent: () => import('./results/doctor-list-map.page').then((m) => m.DoctorListMapPage),
  },
  {
    path: 'document-cannot-be-sent',
    loadComponent: () =>
      import('./sharing/document-cannot-be-sent.page').then((m) => m.DocumentCannotBeSentPage),
  },
  {
    path: 'list/:id',
    loadComponent: () => import('./detail/doctor-detail.page').then((m) => m.DoctorDetailPage),
  },
  {
    path: 'list/:id/connection',
    canActivate: [serviceGuard('DoctorDocumentSharingOndavia', '/doctor/search')],
    pathMatch: 'full',
    loadComponent: () => import('./connection/connection.page').then((m) => m.ConnectionPage),
  },
  {
    path: 'list/:id/connection/questions/:questionId',
    canActivate: [connectionQuestionsGuard],
    loadComponent: () =>
      import('./connection/connection-questions.page').then((m) => m.ConnectionQuestionsPage),
  },
  {
    path: 'list/:id/connection/questions/:questionId/result',
    canActivate: [connectionQuestionsGuard],
    loadComponent: () => import('./connection/connection-refused.page').then((m) => m.ConnectionRefusedPage),
  },
  {
    path: 'list/:id/connection/sent',
    canActivate: [connectGuard],
    data: { preload: true },
    loadComponent: () => import('./connection/connection-sent.page').then((m) => m.ConnectionSentPage),
  },
  {
    path: 'list/:id/connection/disconnect',
    canActivate: [disconnectGuard],
    data: { preload: true },
    loadComponent: () => import('./connection/disconnect.page').then((m) => m.DisconnectPage),
  },
];

@NgModule({
  imports: [
    DoctorStoreModule,
    MedicalMessageStoreModule,
    StoreModule.forFeature(doctorConnectFeature),
    EffectsModule.forFeature([DoctorConnectEffects]),
    RouterModule.forChild(routes),
  ],
})
export class DoctorModule {}
