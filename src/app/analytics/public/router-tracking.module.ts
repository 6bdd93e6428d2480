import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { RouterTrackingEffects } from './router-tracking.effects';
import { UiTrackingEffects } from './ui-tracking.effects';

@NgModule({
  imports: [EffectsModule.forFeature([RouterTrackingEffects, UiTrackingEffects])],
})
export class RouterTrackingModule {}
