import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { AssessmentDetailEffects } from './assessment-detail.effects';
import { symptomcheckerFeature } from './symptomchecker.store';

/** For every module that shows an assessment. */
@NgModule({
  imports: [
    StoreModule.forFeature(symptomcheckerFeature),
    EffectsModule.forFeature([AssessmentDetailEffects]),
  ],
})
export class SymptomcheckerStoreModule {}
