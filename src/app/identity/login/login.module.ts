import { NgModule, inject } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { AuthService } from '../public/auth.service';
import { LoginEffects } from './login.effects';

@NgModule({
  imports: [EffectsModule.forFeature([LoginEffects])],
})
export class LoginModule {
  /** Every page may lead to a login. */
  constructor() {
    void inject(AuthService).prepare();
  }
}
