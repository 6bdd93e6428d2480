import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { onlyIf } from '@vylo/core/navigation/only-if';
import { accountGuard } from '@vylo/identity/public/account.guard';
import { preventionFeature, selectHasPatient } from '../public/prevention.store';
import { PreventionResultEffects } from './prevention-result.effects';
import { PreventionEffects } from './prevention.effects';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    loadComponent: () => import('./questionnaire/start.page').then((m) => m.PreventionStartPage),
  },
  {
    path: 'patient',
    loadComponent: () => import('./questionnaire/patient.page').then((m) => m.PreventionPatientPage),
  },
  {
    path: 'main',
    // After a reload nobody knows any more of whom the questions speak.
    canActivate: [onlyIf(selectHasPatient, '/prevention/patient')],
    loadComponent: () => import('./questionnaire/prevention.page').then((m) => m.PreventionPage),
  },
  {
    path: 'second-opinion',
    loadComponent: () => import('./result/second-opinion.page').then((m) => m.SecondOpinionPage),
  },
  {
    path: 'assessment/:id',
    canActivate: [accountGuard],
    data: { preload: true },
    loadComponent: () => import('./result/assessment.page').then((m) => m.PreventionAssessmentPage),
  },
];

@NgModule({
  imports: [
    StoreModule.forFeature(preventionFeature),
    EffectsModule.forFeature([PreventionEffects, PreventionResultEffects]),
    RouterModule.forChild(routes),
  ],
})
export class PreventionModule {}
