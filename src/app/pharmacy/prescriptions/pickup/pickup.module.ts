import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import {
  pickUpConfirmGuard,
  pickUpPharmacyGuard,
  pickUpResultsGuard,
  pickUpSuccessGuard,
} from '../order.guards';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/prescription' },
  {
    path: 'search-pharmacy/results/:prescriptionId',
    canActivate: [pickUpResultsGuard],
    loadComponent: () => import('./pickup-results.page').then((m) => m.PickupSearchPharmacyResultsPage),
  },
  {
    path: 'search-pharmacy/detail/:pharmacyId',
    canActivate: [pickUpPharmacyGuard],
    loadComponent: () => import('./pickup-pharmacy.page').then((m) => m.PickupPharmacyDetailPage),
  },
  {
    path: 'search-pharmacy/:prescriptionId',
    loadComponent: () => import('./pickup-search.page').then((m) => m.PickupSearchPharmacyPage),
  },
  {
    path: 'confirm/:prescriptionId',
    canActivate: [pickUpConfirmGuard],
    loadComponent: () => import('./pickup-confirm.page').then((m) => m.PickupOrderConfirmPage),
  },
  {
    path: 'success',
    canActivate: [pickUpSuccessGuard],
    data: { preload: true },
    loadComponent: () => import('./pickup-success.page').then((m) => m.PickupSuccessPage),
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class PickupModule {}
