import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { PharmacyStoreModule } from '../public/pharmacy-store.module';
import { prescriptionFeature } from '../public/prescription.store';
import { PrescriptionEffects } from './prescription.effects';

const routes: Routes = [
  { path: 'pickup', loadChildren: () => import('./pickup/pickup.module').then((m) => m.PickupModule) },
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
