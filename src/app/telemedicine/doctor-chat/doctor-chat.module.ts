import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { doctorChatFeature } from '../public/doctor-chat.store';
import { DoctorChatEffects } from './doctor-chat.effects';

const routes: Routes = [];

@NgModule({
  imports: [
    StoreModule.forFeature(doctorChatFeature),
    EffectsModule.forFeature([DoctorChatEffects]),
    RouterModule.forChild(routes),
  ],
})
export class DoctorChatModule {}
