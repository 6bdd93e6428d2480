import { NgModule } from '@angular/core';
import { type CanMatchFn, RouterModule, type Routes } from '@angular/router';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { insurerGuard } from '@vylo/profile/public/insurer.guard';
import { BookingRouteGuard } from '../public/booking-route.guard';
import { selectAppointment } from '../public/generic-appointment.store';
import { getGenericBookingConfigByUrl } from '../public/generic-booking-registry';

const isKnownType: CanMatchFn = (_, [, type]) => Boolean(getGenericBookingConfigByUrl(type?.path ?? null));

const routes: Routes = [
  // All appointments stand in the dossier.
  { path: '', pathMatch: 'full', redirectTo: '/page/dossier' },
  {
    path: 'info/:type/:doctorId',
    canMatch: [isKnownType],
    canActivate: [insurerGuard],
    loadComponent: () => import('./generic-appointment-info.page').then((m) => m.GenericAppointmentInfoPage),
  },
  // The doctor's own page knows how to book there.
  { path: 'info/:type/:doctorId', redirectTo: '/doctor/list/:doctorId' },
  {
    path: 'detail/:appointmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () =>
      import('./generic-appointment-detail.page').then((m) => m.GenericAppointmentDetailPage),
  },
  {
    path: 'cancel/:appointmentId',
    // Who comes by a link has cancelled nothing.
    canActivate: [BookingRouteGuard, searchedGuard(selectAppointment, '/page/dossier')],
    // What became of it is told without a connection, too.
    data: { preload: true },
    loadComponent: () => import('../cancellation-result.page').then((m) => m.CancellationResultPage),
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class GenericAppointmentModule {}
