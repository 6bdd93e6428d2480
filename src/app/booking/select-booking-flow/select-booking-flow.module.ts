import { NgModule } from '@angular/core';
import {
  type CanActivateFn,
  type CanMatchFn,
  RouterModule,
  type Routes,
  createUrlTreeFromSnapshot,
} from '@angular/router';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { getPharmacyServiceByKey } from '@vylo/pharmacy/public/pharmacy-service-catalogue';
import { chosenServices } from './address';

const isService: CanMatchFn = (_, [key]) => getPharmacyServiceByKey(key?.path ?? '')?.service !== undefined;

/** Nothing is booked before something was chosen. */
const hasChosen: CanActivateFn = (route) =>
  chosenServices(route.queryParamMap).length > 0 ||
  createUrlTreeFromSnapshot(route, ['/select-booking-flow/vaccination'], route.queryParams);

const loadConditions = () =>
  import('./select-booking-flow-condition.page').then((m) => m.SelectBookingFlowConditionPage);

const routes: Routes = [
  {
    path: 'start',
    loadComponent: () => import('./select-booking-flow-start.page').then((m) => m.SelectBookingFlowStartPage),
  },
  {
    path: 'health-check',
    loadComponent: () =>
      import('./select-booking-flow-health-check.page').then((m) => m.SelectBookingFlowHealthCheckPage),
  },
  {
    path: 'vaccination',
    loadComponent: () =>
      import('./select-booking-flow-vaccination.page').then((m) => m.SelectBookingFlowVaccinationPage),
  },
  {
    path: 'vaccination/info',
    loadComponent: () =>
      import('./select-booking-flow-vaccination-info.page').then(
        (m) => m.SelectBookingFlowVaccinationInfoPage,
      ),
  },
  { path: 'vaccination/condition', canActivate: [hasChosen], loadComponent: loadConditions },
  {
    path: 'find/doctor',
    loadComponent: () =>
      import('./select-booking-flow-doctor.page').then((m) => m.SelectBookingFlowDoctorPage),
  },
  {
    path: ':serviceKey/info',
    canMatch: [isService],
    loadComponent: () => import('./select-booking-flow-info.page').then((m) => m.SelectBookingFlowInfoPage),
  },
  { path: ':serviceKey/conditions', canMatch: [isService], loadComponent: loadConditions },
  { path: '**', redirectTo: 'start' },
];

@NgModule({ imports: [DoctorStoreModule, RouterModule.forChild(routes)] })
export class SelectBookingFlowModule {}
