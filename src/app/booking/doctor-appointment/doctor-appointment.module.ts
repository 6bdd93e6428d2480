import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { UnsavedChangesGuard } from '@vylo/identity/public/unsaved-changes.guard';
import { insurerGuard } from '@vylo/profile/public/insurer.guard';
import { BookingRouteGuard } from '../public/booking-route.guard';
import { selectBooking, selectDoctorAppointmentRequestState } from '../public/medicosearch-appointment.store';

/** What became of a booking or a cancellation is told without a connection, too. */
const RESULT = { preload: true };

const routes: Routes = [
  // A booking begins with a doctor.
  { path: '', pathMatch: 'full', redirectTo: '/doctor/search' },
  {
    path: 'info/:doctorId',
    canActivate: [insurerGuard],
    loadComponent: () => import('./doctor-appointment-info.page').then((m) => m.DoctorAppointmentInfoPage),
  },
  {
    path: 'booking/:doctorId',
    canActivate: [BookingRouteGuard],
    canDeactivate: [UnsavedChangesGuard],
    loadComponent: () => import('./doctor-appointment.page').then((m) => m.DoctorAppointmentPage),
  },
  { path: 'confirmation', pathMatch: 'full', redirectTo: 'confirmation/pending' },
  {
    path: 'confirmation/:bookingStatus',
    // Who comes by a link has booked nothing.
    canActivate: [BookingRouteGuard, searchedGuard(selectBooking, '/page/dossier')],
    data: RESULT,
    loadComponent: () =>
      import('./doctor-appointment-confirmation.page').then((m) => m.DoctorAppointmentConfirmationPage),
  },
  {
    path: 'detail/result',
    // Who comes by a link has cancelled nothing.
    canActivate: [BookingRouteGuard, searchedGuard(selectDoctorAppointmentRequestState, '/page/dossier')],
    data: RESULT,
    loadComponent: () => import('../cancellation-result.page').then((m) => m.CancellationResultPage),
  },
  {
    path: 'detail/:appointmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () =>
      import('./doctor-appointment-detail.page').then((m) => m.DoctorAppointmentDetailPage),
  },
];

@NgModule({ imports: [DoctorStoreModule, RouterModule.forChild(routes)] })
export class DoctorAppointmentModule {}
