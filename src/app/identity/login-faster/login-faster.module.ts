import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { LoginFasterEffects } from './login-faster.effects';

@NgModule({
  imports: [EffectsModule.forFeature([LoginFasterEffects])],
})
export class LoginFasterModule {}
