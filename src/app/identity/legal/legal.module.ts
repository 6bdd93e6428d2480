import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { legalFeature } from '@vylo/identity/public/legal.store';
import { TermsOfUseEffects } from './terms-of-use.effects';
import { termsOfUseGuard } from './terms-of-use.guard';

@NgModule({
  imports: [
    EffectsModule.forFeature([TermsOfUseEffects]),
    StoreModule.forFeature(legalFeature),
    RouterModule.forChild([
      {
        path: 'legal/terms-of-use',
        canActivate: [termsOfUseGuard],
        loadComponent: () => import('./legal-prompt.component').then((m) => m.LegalPromptComponent),
      },
    ]),
  ],
})
export class LegalModule {}
