import { NgModule } from '@angular/core';
import { type CanActivateFn, RouterModule, type Routes } from '@angular/router';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { insurerGuard } from '@vylo/profile/public/insurer.guard';
import { BookingRouteGuard } from '../public/booking-route.guard';
import { selectAppointment, selectAppointmentResponse } from '../public/goschedule-appointment.store';

/** Who comes by a link has neither booked nor cancelled anything. */
const outcomeGuard: CanActivateFn = (route, state) => {
  const isCancellation = route.queryParams['mode'] === 'delete';
  const selectRequest = isCancellation ? selectAppointment : selectAppointmentResponse;
  return searchedGuard(selectRequest, '/page/dossier')(route, state);
};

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
    canActivate: [BookingRouteGuard, outcomeGuard],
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
