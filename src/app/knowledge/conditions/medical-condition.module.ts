import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { commonSymptomFeature } from './common-symptom.store';
import { medicalConditionDetailFeature } from './medical-condition-detail.store';
import { MedicalConditionFavoriteEffects } from './medical-condition-favorite.effects';
import { medicalConditionItemFeature } from './medical-condition-item.store';
import { MedicalConditionEffects } from './medical-condition.effects';

@NgModule({
  imports: [
    StoreModule.forFeature(commonSymptomFeature),
    StoreModule.forFeature(medicalConditionDetailFeature),
    StoreModule.forFeature(medicalConditionItemFeature),
    EffectsModule.forFeature([MedicalConditionEffects, MedicalConditionFavoriteEffects]),
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'dashboard/common' },
      { path: 'dashboard', pathMatch: 'full', redirectTo: 'dashboard/common' },
      {
        path: 'dashboard/:tab',
        loadComponent: () =>
          import('./medical-condition-dashboard.page').then((m) => m.MedicalConditionDashboardPage),
      },
      {
        path: 'list/:symptomId',
        loadComponent: () =>
          import('./medical-condition-symptom-list.page').then((m) => m.MedicalConditionSymptomListPage),
      },
      {
        path: 'detail/:medicalConditionId',
        loadComponent: () =>
          import('./medical-condition-detail.page').then((m) => m.MedicalConditionDetailPage),
      },
    ]),
  ],
})
export class MedicalConditionModule {}
