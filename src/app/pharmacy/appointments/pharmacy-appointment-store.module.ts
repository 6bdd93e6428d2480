import { NgModule } from '@angular/core';
import { StoreModule } from '@ngrx/store';
import { pharmacyAppointmentFeature } from '../public/pharmacy-appointment.store';

/** The dossier cancels appointments before any page of them was opened. */
@NgModule({ imports: [StoreModule.forFeature(pharmacyAppointmentFeature)] })
export class PharmacyAppointmentStoreModule {}
