import { NgModule } from '@angular/core';
import { DossierStoreModule } from './dossier/public/dossier-store.module';
import { RecoFlowModule } from './onboarding/upgrade/reco-flow.module';
import { LegacyGuestModule } from './identity/legacy-guest/legacy-guest.module';
import { CitiesStoreModule } from './root/cities-store.module';

/**
 * Slices and effects that the first screen can do without. They come right after it and miss nothing:
 * whatever happened until then is told to them in its order. Every page but the first ones waits for them.
 */
@NgModule({ imports: [CitiesStoreModule, DossierStoreModule, LegacyGuestModule, RecoFlowModule] })
export class SecondWaveModule {}
