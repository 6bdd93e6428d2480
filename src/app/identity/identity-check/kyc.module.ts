import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { KycEffects } from './kyc.effects';

@NgModule({
  imports: [
    EffectsModule.forFeature([KycEffects]),
    RouterModule.forChild([
      {
        path: 'auth/kyc-finished',
        loadComponent: () => import('./kyc-finished.component').then((m) => m.KycFinishedComponent),
      },
    ]),
  ],
})
export class KycModule {}
