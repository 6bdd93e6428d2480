import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { insurerGuard } from '@vylo/profile/public/insurer.guard';
import { BookingRouteGuard } from '../public/booking-route.guard';

const routes: Routes = [
  // A booking begins with a doctor.
  { path: '', pathMatch: 'full', redirectTo: '/doctor/search' },
  {
    path: 'info/:doctorId',
    canActivate: [insurerGuard],
    loadComponent: () => import('./goschedule-info.page').then((m) => m.GoscheduleInfoPage),
  },
  {
    path: 'treatment/:doctorId',
    canActivate: [BookingRouteGuard],
    loadComponent: () => import('./goschedule-treatment.page').then((m) => m.GoscheduleTreatmentPage),
  },
  {
    path: 'timeslot/:doctorId/:treatmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () => import('./goschedule-timeslot.page').then((m) => m.GoscheduleTimeslotPage),
  },
  {
    path: 'book/:doctorId/:treatmentId/:timeslot',
    canActivate: [BookingRouteGuard],
    loadComponent: () => import('./goschedule-book.page').then((m) => m.GoscheduleBookPage),
  },
  {
    path: 'confirmation/:doctorId/:treatmentId',
    canActivate: [BookingRouteGuard],
    // What became of a booking is told without a connection, too.
    data: { preload: true },
    loadComponent: () => import('./goschedule-confirmation.page').then((m) => m.GoscheduleConfirmationPage),
  },
  {
    path: 'detail/:appointmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () => import('./goschedule-detail.page').then((m) => m.GoscheduleDetailPage),
  },
];

@NgModule({ imports: [DoctorStoreModule, RouterModule.forChild(routes)] })
export class DoctorAppointmentGoscheduleModule {}
