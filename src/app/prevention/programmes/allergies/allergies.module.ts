import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { AllergiesOverviewPage } from './allergies-overview.page';
import { AllergiesEffects } from './allergies.effects';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'overview' },
  { path: 'overview', component: AllergiesOverviewPage },
];

@NgModule({ imports: [EffectsModule.forFeature([AllergiesEffects]), RouterModule.forChild(routes)] })
export class AllergiesModule {}
