import { NgModule } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { BookingRouteGuard } from '@vylo/booking/public/booking-route.guard';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { vaccinationConsultationFeature } from '../../public/vaccination-consultation.store';
import { intentGuard } from '../../public/vaccination-intent.guard';
import type { ConsultationStep } from './step-start.page';
import { VaccinationConsultationEffects } from './vaccination-consultation.effects';

const loadStepStart = () => import('./step-start.page').then((m) => m.VaccinationStepStartPage);
const stepStart = (step: ConsultationStep) => ({ data: { step }, loadComponent: loadStepStart });

/** Pages that go on with what the user has answered. */
const answered = (routes: Route[]): Route[] =>
  routes.map((route) => ({ ...route, canActivate: [intentGuard] }));

const routes: Routes = [
  {
    path: 'start',
    loadComponent: () => import('./start.page').then((m) => m.VaccinationConsultationStartPage),
  },
  { path: 'steps', loadComponent: () => import('./steps.page').then((m) => m.VaccinationStepsPage) },
  { path: 'step-one-start', ...stepStart('step1') },
  {
    path: 'intent',
    canActivate: [BookingRouteGuard, serviceGuard('VaccinationConsultation', '/vaccination/services')],
    loadComponent: () => import('./intent.page').then((m) => m.VaccinationIntentPage),
  },
  ...answered([
    { path: 'concern', loadComponent: () => import('./concern.page').then((m) => m.VaccinationConcernPage) },
    { path: 'trip', loadComponent: () => import('./trip.page').then((m) => m.VaccinationTripPage) },
    {
      path: 'life-situation',
      loadComponent: () => import('./life-situation.page').then((m) => m.VaccinationLifeSituationPage),
    },
    {
      path: 'tolerance',
      loadComponent: () => import('./tolerance.page').then((m) => m.VaccinationTolerancePage),
    },
    {
      path: 'migration',
      loadComponent: () => import('./migration.page').then((m) => m.VaccinationMigrationPage),
    },
    { path: 'step-two-start', ...stepStart('step2') },
    {
      path: 'documents',
      loadComponent: () => import('./documents.page').then((m) => m.VaccinationDocumentsPage),
    },
    { path: 'step-three-start', ...stepStart('step3') },
  ]),
  { path: '**', redirectTo: 'start' },
];

@NgModule({
  imports: [
    StoreModule.forFeature(vaccinationConsultationFeature),
    EffectsModule.forFeature([VaccinationConsultationEffects]),
    RouterModule.forChild(routes),
  ],
})
export class VaccinationConsultationModule {}
