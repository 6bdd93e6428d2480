import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { pharmacyAppointmentFeature } from '../public/pharmacy-appointment.store';
import { PharmacyAppointmentTimeslotEffects } from './pharmacy-appointment-timeslot.effects';
import { PharmacyAppointmentEffects } from './pharmacy-appointment.effects';

/** The dossier cancels appointments before any page of them was opened. */
@NgModule({
  imports: [
    StoreModule.forFeature(pharmacyAppointmentFeature),
    EffectsModule.forFeature([PharmacyAppointmentEffects, PharmacyAppointmentTimeslotEffects]),
  ],
})
export class PharmacyAppointmentStoreModule {}
