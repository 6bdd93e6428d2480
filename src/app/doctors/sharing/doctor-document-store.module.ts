import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { doctorDocumentFeature } from '../public/doctor-document.store';
import { DoctorStoreModule } from '../public/doctor-store.module';
import { DoctorDocumentEffects } from './doctor-document.effects';

/** Documents are sent from the dossier and from results, whether or not a page of doctors was open. */
@NgModule({
  imports: [
    DoctorStoreModule,
    StoreModule.forFeature(doctorDocumentFeature),
    EffectsModule.forFeature([DoctorDocumentEffects]),
  ],
})
export class DoctorDocumentStoreModule {}
