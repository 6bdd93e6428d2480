import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { DoctorDetailEffects } from './doctor-detail.effects';
import { doctorItemFeature } from './doctor-item.store';
import { DoctorSearchEffects } from './doctor-search.effects';

/** Whoever reads doctors imports it; there is still one slice and one set of effects. */
@NgModule({
  imports: [
    StoreModule.forFeature(doctorItemFeature),
    EffectsModule.forFeature([DoctorDetailEffects, DoctorSearchEffects]),
  ],
})
export class DoctorStoreModule {}
