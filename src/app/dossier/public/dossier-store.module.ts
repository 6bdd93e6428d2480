import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { DossierMessagesEffects } from './dossier-messages.effects';
import { DossierEffects } from './dossier.effects';
import { dossierFeature } from './dossier.store';
import { MedicalDocumentEffects } from './medical-document.effects';
import { medicalDocumentFeature } from './medical-document.store';
import { PersonalLabelEffects } from './personal-label.effects';
import { personalLabelFeature } from './personal-label.store';

/** Every area reads the dossier or adds to it, so it comes right after the first screen. */
@NgModule({
  imports: [
    StoreModule.forFeature(dossierFeature),
    StoreModule.forFeature(medicalDocumentFeature),
    StoreModule.forFeature(personalLabelFeature),
    EffectsModule.forFeature([
      DossierEffects,
      DossierMessagesEffects,
      MedicalDocumentEffects,
      PersonalLabelEffects,
    ]),
  ],
})
export class DossierStoreModule {}
