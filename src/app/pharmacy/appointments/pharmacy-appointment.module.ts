import { NgModule, inject } from '@angular/core';
import { type CanActivateFn, Router, RouterModule, type Routes } from '@angular/router';
import { Store } from '@ngrx/store';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { accountGuard } from '@vylo/identity/public/account.guard';
import { selectAppointmentRequestState, selectDetailAppointment } from '../public/pharmacy-appointment.store';

/** Another time is chosen for the appointment that was looked at last. A reminder may have led to another one since. */
const lookedAtLast: CanActivateFn = ({ params: { appointmentId } }) =>
  inject(Store).selectSignal(selectDetailAppointment)()?.id === appointmentId ||
  inject(Router).createUrlTree(['/pharmacy-appointment/appointment', appointmentId]);

/** Who comes by a link has neither changed nor cancelled anything. */
const changeGuard: CanActivateFn = (route, state) =>
  !route.queryParams['mode'] || searchedGuard(selectAppointmentRequestState, '/page/dossier')(route, state);

const routes: Routes = [
  // All appointments stand in the dossier.
  { path: '', pathMatch: 'full', redirectTo: '/page/dossier' },
  {
    path: 'select-timeslot/:appointmentId',
    canActivate: [lookedAtLast],
    loadComponent: () =>
      import('./pharmacy-appointment-timeslot.page').then((m) => m.PharmacyAppointmentTimeslotPage),
  },
  {
    path: 'book-appointment/success/:appointmentId',
    canActivate: [accountGuard, changeGuard],
    data: { preload: true },
    loadComponent: () =>
      import('./pharmacy-appointment-book-success.page').then((m) => m.PharmacyAppointmentBookSuccessPage),
  },
  {
    path: 'book-appointment/failed',
    data: { preload: true },
    loadComponent: () =>
      import('./pharmacy-appointment-book-failed.page').then((m) => m.PharmacyAppointmentBookFailedPage),
  },
  {
    path: 'appointment/:appointmentId',
    canActivate: [accountGuard],
    loadComponent: () =>
      import('./pharmacy-appointment-detail.page').then((m) => m.PharmacyAppointmentDetailPage),
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class PharmacyAppointmentModule {}
