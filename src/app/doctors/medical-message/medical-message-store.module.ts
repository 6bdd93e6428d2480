import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { DoctorStoreModule } from '../public/doctor-store.module';
import { medicalMessageFeature } from '../public/medical-message.store';
import { MedicalMessageEffects } from './medical-message.effects';

/** The pages of practices lead to messages, too. */
@NgModule({
  imports: [
    DoctorStoreModule,
    StoreModule.forFeature(medicalMessageFeature),
    EffectsModule.forFeature([MedicalMessageEffects]),
  ],
})
export class MedicalMessageStoreModule {}
