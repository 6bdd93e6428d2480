import { NgModule, inject } from '@angular/core';
import { type CanMatchFn, Router, RouterModule, type Routes } from '@angular/router';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { insurerGuard } from '@vylo/profile/public/insurer.guard';
import { BookingRouteGuard } from '../public/booking-route.guard';
import { selectAppointment, selectAppointmentResponse } from '../public/goschedule-appointment.store';

/** What became of a booking or a cancellation is told without a connection, too. */
const RESULT = { preload: true };

const isCancellation: CanMatchFn = () =>
  inject(Router).currentNavigation()?.extractedUrl.queryParams['mode'] === 'delete';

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
    canMatch: [isCancellation],
    // Who comes by a link has cancelled nothing.
    canActivate: [BookingRouteGuard, searchedGuard(selectAppointment, '/page/dossier')],
    data: RESULT,
    loadComponent: () => import('../cancellation-result.page').then((m) => m.CancellationResultPage),
  },
  {
    path: 'confirmation/:doctorId/:treatmentId',
    // Who comes by a link has booked nothing.
    canActivate: [BookingRouteGuard, searchedGuard(selectAppointmentResponse, '/page/dossier')],
    data: RESULT,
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
