import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { BookingRouteGuard } from '../public/booking-route.guard';

const routes: Routes = [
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
