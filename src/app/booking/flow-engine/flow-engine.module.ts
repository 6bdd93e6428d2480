import { NgModule } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { PharmacyStoreModule } from '@vylo/pharmacy/public/pharmacy-store.module';
import { BookingRouteGuard } from '../public/booking-route.guard';
import { resumeFlowGuard } from './resume-flow.guard';
import { stepPaths } from './step-paths';
import { knownUserGuard } from './summary/known-user.guard';

const home: Route = { path: '**', redirectTo: '/page/home' };

/** What became of a booking is told without a connection, too. */
const RESULT = { preload: true };

/** One page for each type of step. */
const stepPages: Routes = [
  {
    path: stepPaths.RADIO_SELECT,
    loadComponent: () => import('./radio-select.page').then((m) => m.GenericRadioSelectPage),
  },
  {
    path: stepPaths.BUTTON_SELECT,
    loadComponent: () => import('./button-select.page').then((m) => m.GenericButtonSelectPage),
  },
  {
    path: stepPaths.LOCATION_SELECT,
    loadComponent: () => import('./location-select.page').then((m) => m.GenericLocationSelectPage),
  },
  {
    path: stepPaths.DATETIME_SELECT,
    loadComponent: () => import('./timeslot-select.page').then((m) => m.GenericTimeslotSelectPage),
  },
  {
    path: stepPaths.CALENDAR_SELECT,
    loadComponent: () => import('./calendar-select.page').then((m) => m.GenericCalendarSelectPage),
  },
  {
    path: stepPaths.SUMMARY,
    canActivate: [knownUserGuard],
    loadComponent: () => import('./summary/summary.page').then((m) => m.GenericSummaryPage),
  },
  {
    path: stepPaths.SUCCESS,
    data: RESULT,
    loadComponent: () => import('./success.page').then((m) => m.GenericSuccessPage),
  },
  {
    path: stepPaths.FAILURE,
    data: RESULT,
    loadComponent: () => import('./failure.page').then((m) => m.FailurePage),
  },
  { path: stepPaths.INFO_PAGE, loadComponent: () => import('./info.page').then((m) => m.GenericInfoPage) },
];

const routes: Routes = [
  {
    path: '',
    canActivate: [BookingRouteGuard],
    children: [
      { path: ':flowId/:stepId', canActivate: [resumeFlowGuard], children: [...stepPages, home] },
      home,
    ],
  },
];

@NgModule({ imports: [PharmacyStoreModule, RouterModule.forChild(routes)] })
export class FlowEngineModule {}
