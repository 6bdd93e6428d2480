import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { preventionFeature } from '../public/prevention.store';
import { PreventionResultEffects } from './prevention-result.effects';
import { PreventionEffects } from './prevention.effects';

const routes: Routes = [{ path: '', pathMatch: 'full', redirectTo: 'start' }];

@NgModule({
  imports: [
    StoreModule.forFeature(preventionFeature),
    EffectsModule.forFeature([PreventionEffects, PreventionResultEffects]),
    RouterModule.forChild(routes),
  ],
})
export class PreventionModule {}
