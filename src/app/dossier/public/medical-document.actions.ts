import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { type ProfileChanges, keptInProfile } from '@vylo/profile/public/profile.actions';
import type { DocumentItem } from './dossier-item';
import type { MedicalDocument, MedicalDocumentChanges, NewMedicalDocument } from './medical-document';
import type { MedicalDocumentErrorCode, UploadFlow } from './upload-flow';

export const MedicalDocumentActions = {
  ...createActionGroup({
    source: 'Medical Document',
    events: {
      // From the choice of a source to the stored document
      'File Type Selected': props<{ flow: UploadFlow }>(),
      'Upload Medical Document': props<{ flow: UploadFlow; document: NewMedicalDocument; fileBlob: Blob }>(),
      'Retry Upload Medical Document Clicked': props<{ flow: UploadFlow }>(),

      // Stored documents
      'Open Edit Document Modal': props<{ dossierItem: DocumentItem }>(),
      'Update Medical Document': props<{ changes: MedicalDocumentChanges }>(),
      'Share Medical Document': props<{ medicalDocumentId: string }>(),

      /** The user wants what was entered on the way kept in the profile. */
      'Profile Properties Updated': keptInProfile<ProfileChanges>(),
    },
  }),
  ...createActionGroup({
    source: 'Medical Document API',
    events: {
      'Upload Medical Document Succeeded': props<{ flow: UploadFlow; document: MedicalDocument }>(),
      'Upload Medical Document Failed': props<{
        flow: UploadFlow;
        document: NewMedicalDocument;
        errorCode: MedicalDocumentErrorCode;
      }>(),
      'Update Medical Document Success': props<{ changes: MedicalDocumentChanges }>(),
      'Update Medical Document Failed': props<{ changes: MedicalDocumentChanges }>(),
      'Share Medical Document Failed': emptyProps(),
    },
  }),
};

/** Adds a vaccination record, without asking for the source first. */
export const uploadMyVaccinesClicked = createAction('[Vaccination Records] Upload My Vaccines Clicked');
