import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'survey' },
      { path: 'survey', loadComponent: () => import('./survey.page').then((m) => m.SurveyPage) },
      {
        path: 'success',
        data: { preload: true },
        loadComponent: () => import('./survey-success.page').then((m) => m.SurveySuccessPage),
      },
    ]),
  ],
})
export class CustomerSatisfactionSurveyModule {}
