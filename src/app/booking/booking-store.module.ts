import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { DoctorAppointmentEffects } from './doctor-appointment/doctor-appointment.effects';
import { GoscheduleAppointmentEffects } from './doctor-appointment-goschedule/goschedule-appointment.effects';
import { FlowEngineEffects } from './flow-engine/flow-engine.effects';
import { GenericAppointmentEffects } from './generic-appointment/generic-appointment.effects';
import { flowEngineFeature } from './public/flow-engine.store';
import { genericAppointmentFeature } from './public/generic-appointment.store';
import { goscheduleAppointmentFeature } from './public/goschedule-appointment.store';
import { medicosearchAppointmentFeature } from './public/medicosearch-appointment.store';
import { selectBookingFlowFeature } from './public/select-booking-flow.store';
import { SelectBookingFlowEffects } from './select-booking-flow/select-booking-flow.effects';

/** The dossier, doctors and pharmacies book and cancel before any page of booking was opened. */
@NgModule({
  imports: [
    StoreModule.forFeature(flowEngineFeature),
    StoreModule.forFeature(genericAppointmentFeature),
    StoreModule.forFeature(goscheduleAppointmentFeature),
    StoreModule.forFeature(medicosearchAppointmentFeature),
    StoreModule.forFeature(selectBookingFlowFeature),
    EffectsModule.forFeature([
      DoctorAppointmentEffects,
      FlowEngineEffects,
      GenericAppointmentEffects,
      GoscheduleAppointmentEffects,
      SelectBookingFlowEffects,
    ]),
  ],
})
export class BookingStoreModule {}
