import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { StoreModule } from '@ngrx/store';
import { BookingRouteGuard } from '@vylo/booking/public/booking-route.guard';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { UnsavedChangesGuard } from '@vylo/identity/public/unsaved-changes.guard';
import { vaccinationConsultationFeature } from '@vylo/prevention/public/vaccination-consultation.store';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { SymptomcheckerStoreModule } from '@vylo/symptomchecker/public/symptomchecker-store.module';
import { consultationGuard } from './call-back/consultation.guard';
import { selectAppointment } from './public/telemedicine.store';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    // Who can't be called back can still call.
    canActivate: [serviceGuard('TelemedicineAppointment', '/telemedicine/call-intro')],
    loadComponent: () => import('./call-back/start.page').then((m) => m.TelemedicineStartPage),
  },
  {
    path: 'main',
    canActivate: [BookingRouteGuard, consultationGuard],
    canDeactivate: [UnsavedChangesGuard],
    loadComponent: () => import('./call-back/book-appointment.page').then((m) => m.BookAppointmentPage),
  },
  {
    path: 'edit/:appointmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () => import('./call-back/edit-appointment.page').then((m) => m.EditAppointmentPage),
  },
  {
    path: 'view/:appointmentId',
    canActivate: [BookingRouteGuard],
    loadComponent: () => import('./call-back/view-appointment.page').then((m) => m.ViewAppointmentPage),
  },
  {
    path: 'delete',
    // Who comes by a link has cancelled nothing.
    canActivate: [searchedGuard(selectAppointment, '/page/dossier')],
    data: { preload: true },
    loadComponent: () => import('./call-back/delete-appointment.page').then((m) => m.DeleteAppointmentPage),
  },
  {
    path: 'call-intro',
    canActivate: [serviceGuard('TelemedicineCall')],
    loadComponent: () => import('./hotlines/call-intro.page').then((m) => m.TelemedicineCallIntroPage),
  },
  {
    path: 'medgate-kids-line-start',
    loadComponent: () => import('./hotlines/kids-line-start.page').then((m) => m.KidsLineStartPage),
  },
  {
    path: 'medgate-kids-line-info',
    loadComponent: () => import('./hotlines/kids-line-info.page').then((m) => m.KidsLineInfoPage),
  },
  {
    path: 'ostrel-hotline-intro',
    loadComponent: () => import('./hotlines/ostrel-hotline.page').then((m) => m.OstrelHotlinePage),
  },
];

@NgModule({
  imports: [
    SymptomcheckerStoreModule,
    StoreModule.forFeature(vaccinationConsultationFeature),
    RouterModule.forChild(routes),
  ],
})
export class TelemedicineModule {}
