import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { LoginFasterEffects } from './login-faster.effects';
import { loginFasterGuard } from './login-faster.guard';

@NgModule({
  imports: [
    EffectsModule.forFeature([LoginFasterEffects]),
    RouterModule.forChild([
      {
        path: 'auth/login-faster',
        canActivate: [loginFasterGuard],
        loadComponent: () => import('./login-faster-setup.page').then((m) => m.LoginFasterSetupPage),
      },
    ]),
  ],
})
export class LoginFasterModule {}
