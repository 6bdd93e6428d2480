import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { citiesFeature } from '@vylo/core/places/cities.store';
import { CityEffects } from './city.effects';

@NgModule({
  imports: [StoreModule.forFeature(citiesFeature), EffectsModule.forFeature([CityEffects])],
})
export class CitiesStoreModule {}
