import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { PharmacyEffects } from './pharmacy.effects';
import { pharmacyFeature } from './pharmacy.store';
import { PharmacySearchEffects } from './pharmacy-search.effects';

/** Whoever reads pharmacies imports it; there is still one slice and one set of effects. */
@NgModule({
  imports: [
    StoreModule.forFeature(pharmacyFeature),
    EffectsModule.forFeature([PharmacyEffects, PharmacySearchEffects]),
  ],
})
export class PharmacyStoreModule {}
