import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { FamilyCareEffects } from '../layout/family-care.effects';
import { LayoutTapsEffects } from '../layout/layout-taps.effects';
import { RecentlyUsedEffects } from '../layout/recently-used.effects';

@NgModule({
  imports: [EffectsModule.forFeature([LayoutTapsEffects, RecentlyUsedEffects, FamilyCareEffects])],
})
export class TabPagesModule {}
