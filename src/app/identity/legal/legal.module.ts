import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { legalFeature } from '@vylo/identity/public/legal.store';
import { TermsOfUseEffects } from './terms-of-use.effects';

@NgModule({
  imports: [EffectsModule.forFeature([TermsOfUseEffects]), StoreModule.forFeature(legalFeature)],
})
export class LegalModule {}
