import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { snowPlowServiceProvider } from './noop-snow-plow.service';
import { RouterTrackingEffects } from './router-tracking.effects';
import { UiTrackingEffects } from './ui-tracking.effects';

@NgModule({
  imports: [EffectsModule.forFeature([RouterTrackingEffects, UiTrackingEffects])],
  providers: [snowPlowServiceProvider],
})
export class RouterTrackingModule {}
