import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { GetStartedEffects } from './hello/get-started.effects';
import { selectInsuranceFallbackGuard } from './insurer-select/select-insurance-fallback.guard';
import { HelloPage } from './hello/hello.page';
import { helloPageGuard } from './hello/hello-page.guard';

@NgModule({
  imports: [
    EffectsModule.forFeature([GetStartedEffects]),
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'hello' },
      {
        path: 'hello',
        canActivate: [helloPageGuard],
        component: HelloPage,
      },
      {
        path: 'select-insurance-fallback',
        canActivate: [selectInsuranceFallbackGuard],
        loadComponent: () =>
          import('./insurer-select/select-insurance-fallback.page').then(
            (m) => m.SelectInsuranceFallbackPage,
          ),
      },
    ]),
  ],
})
export class OnboardingModule {}
