import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { SymptomcheckerStoreModule } from './public/symptomchecker-store.module';
import { AssessmentPdfEffects } from './result/assessment-pdf.effects';

const routes: Routes = [
  {
    path: 'result/:id',
    loadComponent: () => import('./result/result.page').then((m) => m.SymptomcheckerResultPage),
  },
];

@NgModule({
  imports: [
    DoctorStoreModule,
    SymptomcheckerStoreModule,
    EffectsModule.forFeature([AssessmentPdfEffects]),
    RouterModule.forChild(routes),
  ],
})
export class SymptomcheckerModule {}
