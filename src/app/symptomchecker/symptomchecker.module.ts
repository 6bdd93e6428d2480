import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { SymptomcheckerStoreModule } from './public/symptomchecker-store.module';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    loadComponent: () => import('./start/start.page').then((m) => m.SymptomcheckerStartPage),
  },
];

@NgModule({ imports: [SymptomcheckerStoreModule, RouterModule.forChild(routes)] })
export class SymptomcheckerModule {}
