import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { appointmentApprovalFeature } from '../public/appointment-approval.store';
import { appointmentApprovalScheduleFeature } from '../public/appointment-approval-schedule.store';
import { AppointmentApprovalEffects } from './appointment-approval.effects';

const routes: Routes = [];

@NgModule({
  imports: [
    StoreModule.forFeature(appointmentApprovalFeature),
    StoreModule.forFeature(appointmentApprovalScheduleFeature),
    EffectsModule.forFeature([AppointmentApprovalEffects]),
    RouterModule.forChild(routes),
  ],
})
export class AppointmentApprovalModule {}
