import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { InsuranceModelEffects } from '../insurance-load/insurance-model.effects';
import { InsuranceSaveEffects } from '../insurance-load/insurance-save.effects';
import { TakeBackDetailsEffects } from '../insurance-load/take-back-details.effects';
import { insuranceSelectFeature } from '../insurer-select/insurance-select.store';
import { InsurerSelectEffects } from '../insurer-select/insurer-select.effects';
import { AllowNotificationsEffects } from './allow-notifications.effects';
import { ConfirmEmailEffects } from './confirm-email.effects';
import { NewYearConfirmationEffects } from './new-year-confirmation.effects';
import { RegisterEffects } from './register.effects';

/** The flow comes up by itself, from any page. */
@NgModule({
  imports: [
    EffectsModule.forFeature([
      AllowNotificationsEffects,
      ConfirmEmailEffects,
      InsuranceModelEffects,
      InsuranceSaveEffects,
      InsurerSelectEffects,
      NewYearConfirmationEffects,
      RegisterEffects,
      TakeBackDetailsEffects,
    ]),
    StoreModule.forFeature(insuranceSelectFeature),
  ],
})
export class RecoFlowModule {}
