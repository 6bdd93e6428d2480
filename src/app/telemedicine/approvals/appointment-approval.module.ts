import { NgModule } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { onlyIf } from '@vylo/core/navigation/only-if';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { serviceGuard } from '@vylo/services/public/service.guard';
import {
  appointmentApprovalFeature,
  selectExtendedAppointmentApproval,
  selectReportOf,
} from '../public/appointment-approval.store';
import {
  appointmentApprovalScheduleFeature,
  selectStartDate,
} from '../public/appointment-approval-schedule.store';
import { AppointmentApprovalEffects } from './appointment-approval.effects';
import { appointmentApprovalConsentGuard } from './consent.guard';

/** Without a day there is nothing to report: after a reload, or once the report was sent. */
const emergencyDayGuard = onlyIf(selectStartDate, '/appointment-approval/emergency-select-date');

/** After a reload nobody knows any more what was reported; the overview does. */
const resultPage = (path: string, result: 'emergency' | 'referral' | 'extension'): Route => ({
  path,
  canActivate: [
    searchedGuard(
      result === 'extension' ? selectExtendedAppointmentApproval : selectReportOf(result),
      '/appointment-approval/overview',
    ),
  ],
  data: { result, preload: true },
  loadComponent: () => import('./result.page').then((m) => m.ApprovalResultPage),
});

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    canActivate: [serviceGuard('AppointmentApproval')],
    loadComponent: () => import('./start.page').then((m) => m.AppointmentApprovalStartPage),
  },
  {
    path: 'consent',
    loadComponent: () => import('./consent.page').then((m) => m.AppointmentApprovalConsentPage),
  },
  {
    path: '',
    canActivate: [serviceGuard('AppointmentApproval')],
    canActivateChild: [appointmentApprovalConsentGuard],
    children: [
      {
        path: 'overview',
        loadComponent: () => import('./overview.page').then((m) => m.AppointmentApprovalOverviewPage),
      },
      {
        path: 'sync-error',
        loadComponent: () => import('./sync-error.page').then((m) => m.SyncErrorPage),
      },
      {
        path: 'emergency-select-date',
        loadComponent: () => import('./emergency-select-date.page').then((m) => m.EmergencySelectDatePage),
      },
      {
        path: 'emergency-select-referral',
        canActivate: [emergencyDayGuard],
        data: { report: 'emergency' },
        loadComponent: () => import('./report.page').then((m) => m.ApprovalReportPage),
      },
      {
        path: 'referral-select-referral',
        data: { report: 'referral' },
        loadComponent: () => import('./report.page').then((m) => m.ApprovalReportPage),
      },
      resultPage('emergency-result', 'emergency'),
      resultPage('referral-result', 'referral'),
      resultPage('extend-appointment-result', 'extension'),
    ],
  },
];

@NgModule({
  imports: [
    StoreModule.forFeature(appointmentApprovalFeature),
    StoreModule.forFeature(appointmentApprovalScheduleFeature),
    EffectsModule.forFeature([AppointmentApprovalEffects]),
    RouterModule.forChild(routes),
  ],
})
export class AppointmentApprovalModule {}
