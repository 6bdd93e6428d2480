import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { KycEffects } from './kyc.effects';

@NgModule({
  imports: [EffectsModule.forFeature([KycEffects])],
})
export class KycModule {}
