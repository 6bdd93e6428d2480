import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ConfirmDeletionEffects } from './confirm-deletion.effects';
import { DossierTrackingEffects } from './dossier-tracking.effects';
import { DossierSheetsEffects } from './dossier-sheets.effects';
import { DocumentFormEffects } from './documents/document-form.effects';
import { UploadStartEffects } from './documents/upload-start.effects';
import { FirstEntryEffects } from './first-entry.effects';
import { DossierStoreModule } from './public/dossier-store.module';
import { VaccinationRecordEffects } from './vaccination-records/vaccination-record.effects';
import { vaccinationRecordsFeature } from './vaccination-records/vaccination-record.store';

/** The dossier's sheets and questions open from several areas, so it comes right after the first screen. */
@NgModule({
  imports: [
    DossierStoreModule,
    StoreModule.forFeature(vaccinationRecordsFeature),
    EffectsModule.forFeature([
      ConfirmDeletionEffects,
      DocumentFormEffects,
      DossierSheetsEffects,
      DossierTrackingEffects,
      FirstEntryEffects,
      UploadStartEffects,
      VaccinationRecordEffects,
    ]),
  ],
})
export class DossierModule {}
