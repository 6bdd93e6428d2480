import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { AccountEffects } from './account.effects';
import { ChangeEmailEffects } from './change-email.effects';
import { ConsentEffects } from './consent.effects';
import { ContactEffects } from './contact.effects';
import { InsuranceDataEffects } from './insurance-data.effects';
import { ProfileModalEffects } from './profile-modal.effects';
import { ProfileEffects } from './profile.effects';

@NgModule({
  imports: [
    EffectsModule.forFeature([
      ProfileEffects,
      InsuranceDataEffects,
      ConsentEffects,
      AccountEffects,
      ChangeEmailEffects,
      ContactEffects,
      ProfileModalEffects,
    ]),
  ],
})
export class ProfileModule {}
