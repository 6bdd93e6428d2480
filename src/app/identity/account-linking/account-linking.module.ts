import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { accountLinkingFeature } from '@vylo/identity/public/account-linking.store';
import { AccountLinkingEffects } from './account-linking.effects';

@NgModule({
  imports: [EffectsModule.forFeature([AccountLinkingEffects]), StoreModule.forFeature(accountLinkingFeature)],
})
export class AccountLinkingModule {}
