import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { ConfirmDeletionEffects } from './confirm-deletion.effects';
import { DossierTrackingEffects } from './dossier-tracking.effects';
import { DossierSheetsEffects } from './dossier-sheets.effects';
import { DossierStoreModule } from './public/dossier-store.module';

/** The dossier's sheets and questions open from several areas, so it comes right after the first screen. */
@NgModule({
  imports: [
    DossierStoreModule,
    EffectsModule.forFeature([ConfirmDeletionEffects, DossierSheetsEffects, DossierTrackingEffects]),
  ],
})
export class DossierModule {}
