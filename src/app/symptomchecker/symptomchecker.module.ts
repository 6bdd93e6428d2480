import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { SymptomChoiceEffects } from './dialog/symptom-choice.effects';
import { SymptomcheckerEffects } from './dialog/symptomchecker.effects';
import { PatientEffects } from './patient/patient.effects';
import { patientGuard } from './patient/patient.guard';
import { SymptomcheckerStoreModule } from './public/symptomchecker-store.module';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    loadComponent: () => import('./start/start.page').then((m) => m.SymptomcheckerStartPage),
  },
  {
    path: 'patient',
    loadComponent: () => import('./patient/patient.page').then((m) => m.SymptomcheckerPatientPage),
  },
  {
    path: 'main',
    canActivate: [patientGuard],
    loadComponent: () => import('./dialog/symptomchecker.page').then((m) => m.SymptomcheckerPage),
  },
];

@NgModule({
  imports: [
    SymptomcheckerStoreModule,
    EffectsModule.forFeature([PatientEffects, SymptomChoiceEffects, SymptomcheckerEffects]),
    RouterModule.forChild(routes),
  ],
})
export class SymptomcheckerModule {}
