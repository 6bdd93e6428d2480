import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { accountGuard } from '@vylo/identity/public/account.guard';
import { PharmacyStoreModule } from '../public/pharmacy-store.module';
import { prescriptionFeature } from '../public/prescription.store';
import { deliveryGuard, deliverySuccessGuard } from './order.guards';
import { PrescriptionEffects } from './prescription.effects';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    loadComponent: () => import('./prescription-start.page').then((m) => m.PrescriptionStartPage),
  },
  {
    path: 'info',
    loadComponent: () => import('./prescription-info.page').then((m) => m.PrescriptionInfoPage),
  },
  {
    path: 'overview',
    canActivate: [accountGuard],
    loadComponent: () => import('./prescription-overview.page').then((m) => m.PrescriptionOverviewPage),
  },
  {
    path: 'detail/:prescriptionId',
    canActivate: [accountGuard],
    loadComponent: () => import('./prescription-detail.page').then((m) => m.PrescriptionDetailPage),
  },
  {
    path: 'delivery/select-pharmacy/:prescriptionId',
    canActivate: [accountGuard],
    loadComponent: () =>
      import('./delivery/select-pharmacy.page').then((m) => m.PrescriptionDeliverySelectPharmacyPage),
  },
  {
    path: 'delivery/address/:prescriptionId',
    canActivate: [deliveryGuard('pharmacyId')],
    loadComponent: () => import('./delivery/address.page').then((m) => m.PrescriptionDeliveryAddressPage),
  },
  {
    path: 'delivery/questionnaire/:prescriptionId',
    canActivate: [deliveryGuard('deliveryAddress')],
    loadComponent: () =>
      import('./delivery/questionnaire.page').then((m) => m.PrescriptionDeliveryQuestionnairePage),
  },
  {
    path: 'delivery/confirm/:prescriptionId',
    canActivate: [deliveryGuard('pharmacyQuestions')],
    loadComponent: () => import('./delivery/confirm.page').then((m) => m.PrescriptionDeliveryConfirmPage),
  },
  {
    path: 'delivery/success/:prescriptionId',
    canActivate: [deliverySuccessGuard],
    data: { preload: true },
    loadComponent: () => import('./delivery/success.page').then((m) => m.PrescriptionDeliverySuccessPage),
  },
  {
    path: 'pickup',
    canActivate: [accountGuard],
    loadChildren: () => import('./pickup/pickup.module').then((m) => m.PickupModule),
  },
];

@NgModule({
  imports: [
    PharmacyStoreModule,
    StoreModule.forFeature(prescriptionFeature),
    EffectsModule.forFeature([PrescriptionEffects]),
    RouterModule.forChild(routes),
  ],
})
export class PrescriptionModule {}
