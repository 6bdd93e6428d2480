import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { BookingRouteGuard } from '../public/booking-route.guard';

const routes: Routes = [
  // All appointments stand in the dossier.
  { path: '', pathMatch: 'full', redirectTo: '/page/dossier' },
  {
    path: 'detail/:appointmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () =>
      import('./generic-appointment-detail.page').then((m) => m.GenericAppointmentDetailPage),
  },
  {
    path: 'cancel/:appointmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () =>
      import('./generic-appointment-cancel.page').then((m) => m.GenericAppointmentCancelPage),
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class GenericAppointmentModule {}
