import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { GetStartedEffects } from './hello/get-started.effects';
import { helloPageGuard } from './hello/hello-page.guard';

@NgModule({
  imports: [
    EffectsModule.forFeature([GetStartedEffects]),
    RouterModule.forChild([
      {
        path: 'hello',
        canActivate: [helloPageGuard],
        loadComponent: () => import('./hello/hello.page').then((m) => m.HelloPage),
      },
    ]),
  ],
})
export class OnboardingModule {}
