import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { FeedbackEffects } from './feedback.effects';
import { feedbackFeature } from './feedback.store';

@NgModule({
  imports: [StoreModule.forFeature(feedbackFeature), EffectsModule.forFeature([FeedbackEffects])],
})
export class FeedbackModule {}
