import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { SymptomcheckerStoreModule } from '@vylo/symptomchecker/public/symptomchecker-store.module';
import { tessanTimeFrameFeature } from '../public/tessan-time-frame.store';
import { TessanTimeFrameEffects } from './tessan-time-frame.effects';

const routes: Routes = [];

@NgModule({
  imports: [
    DoctorStoreModule,
    SymptomcheckerStoreModule,
    StoreModule.forFeature(tessanTimeFrameFeature),
    EffectsModule.forFeature([TessanTimeFrameEffects]),
    RouterModule.forChild(routes),
  ],
})
export class TessanTimeFrameModule {}
