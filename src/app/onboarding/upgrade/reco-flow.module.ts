import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { recoFlowFeature } from '@vylo/onboarding/public/reco-flow.store';
import { RegisterEffects } from './register.effects';

/** Loaded with the app: the flow comes up by itself, from any page. */
@NgModule({
  imports: [EffectsModule.forFeature([RegisterEffects]), StoreModule.forFeature(recoFlowFeature)],
})
export class RecoFlowModule {}
