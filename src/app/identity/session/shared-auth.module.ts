import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { AuthEffects } from './auth.effects';
import { EmailConfirmationEffects } from './email-confirmation.effects';
import { ProfileWatchEffects } from './profile-watch.effects';

@NgModule({
  imports: [EffectsModule.forFeature([AuthEffects, EmailConfirmationEffects, ProfileWatchEffects])],
})
export class SharedAuthModule {}
