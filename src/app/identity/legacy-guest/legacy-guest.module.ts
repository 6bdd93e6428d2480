import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { legacyGuestFeature } from '@vylo/identity/public/legacy-guest.store';
import { LegacyGuestEffects } from './legacy-guest.effects';

@NgModule({
  imports: [EffectsModule.forFeature([LegacyGuestEffects]), StoreModule.forFeature(legacyGuestFeature)],
})
export class LegacyGuestModule {}
