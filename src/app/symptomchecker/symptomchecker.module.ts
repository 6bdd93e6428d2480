import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { onlyIf } from '@vylo/core/navigation/only-if';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { UnsavedChangesGuard } from '@vylo/identity/public/unsaved-changes.guard';
import { SymptomChoiceEffects } from './dialog/symptom-choice.effects';
import { SymptomcheckerEffects } from './dialog/symptomchecker.effects';
import { PatientEffects } from './patient/patient.effects';
import { SymptomcheckerStoreModule } from './public/symptomchecker-store.module';
import { selectHasPatient } from './public/symptomchecker.store';
import { AssessmentPdfEffects } from './result/assessment-pdf.effects';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    loadComponent: () => import('./start/start.page').then((m) => m.SymptomcheckerStartPage),
  },
  {
    path: 'patient',
    // The questions need an account; the first page offers one.
    canActivate: [onlyIf(selectIsLoggedIn, '/symptomchecker/start')],
    loadComponent: () => import('./patient/patient.page').then((m) => m.SymptomcheckerPatientPage),
  },
  {
    path: 'main',
    canActivate: [onlyIf(selectHasPatient, '/symptomchecker/patient')],
    canDeactivate: [UnsavedChangesGuard],
    loadComponent: () => import('./dialog/symptomchecker.page').then((m) => m.SymptomcheckerPage),
  },
  {
    path: 'result/:id',
    data: { preload: true },
    loadComponent: () => import('./result/result.page').then((m) => m.SymptomcheckerResultPage),
  },
];

@NgModule({
  imports: [
    DoctorStoreModule,
    SymptomcheckerStoreModule,
    EffectsModule.forFeature([
      AssessmentPdfEffects,
      PatientEffects,
      SymptomChoiceEffects,
      SymptomcheckerEffects,
    ]),
    RouterModule.forChild(routes),
  ],
})
export class SymptomcheckerModule {}
