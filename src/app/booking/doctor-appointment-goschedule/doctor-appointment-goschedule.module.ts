import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';

const routes: Routes = [];

@NgModule({ imports: [DoctorStoreModule, RouterModule.forChild(routes)] })
export class DoctorAppointmentGoscheduleModule {}
