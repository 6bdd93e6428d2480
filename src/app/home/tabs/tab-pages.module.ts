import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { AppointmentRemindersEffects } from '../layout/appointment-reminders.effects';
import { FamilyCareEffects } from '../layout/family-care.effects';
import { RecentlyUsedEffects } from '../layout/recently-used.effects';

@NgModule({
  imports: [EffectsModule.forFeature([AppointmentRemindersEffects, FamilyCareEffects, RecentlyUsedEffects])],
})
export class TabPagesModule {}
