import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { telemedicineFeature } from '../public/telemedicine.store';
import { OldNumberEffects } from './old-number.effects';
import { TelemedicineEffects } from './telemedicine.effects';

/** The dossier cancels call-backs before any page of telemedicine was opened. */
@NgModule({
  imports: [
    StoreModule.forFeature(telemedicineFeature),
    EffectsModule.forFeature([OldNumberEffects, TelemedicineEffects]),
  ],
})
export class CallBackStoreModule {}
