import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { LoginEffects } from './login.effects';

@NgModule({
  imports: [
    EffectsModule.forFeature([LoginEffects]),
    RouterModule.forChild([
      { path: 'auth/login', loadComponent: () => import('./login.page').then((m) => m.LoginPage) },
      { path: 'auth2', redirectTo: 'auth/login' },
    ]),
  ],
})
export class LoginModule {}
