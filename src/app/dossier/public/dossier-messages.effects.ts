import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { withSubject } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { merge } from 'rxjs';
import { filter, map } from 'rxjs/operators';
import { isDocument } from './dossier-item';
import { DossierActions } from './dossier.actions';
import { MedicalDocumentActions } from './medical-document.actions';
import { PersonalLabelActions } from './personal-label.actions';
import {
  ConfirmationType,
  MedicalDocumentErrorCode,
  getUploadErrorMessage,
  uploadRules,
} from './upload-flow';

/** Tells the user what became of a change. */
@Injectable()
export class DossierMessagesEffects {
  private readonly actions$ = inject(Actions);
  private readonly isLoggedIn = inject(Store).selectSignal(selectIsLoggedIn);
  private readonly texts = injectTexts();

  readonly tellSuccess$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(MedicalDocumentActions.uploadMedicalDocumentSucceeded),
        filter(({ flow }) => uploadRules[flow.origin].confirmationType === ConfirmationType.TOAST),
        map(() => this.texts().wallet.saveDocument.documentUploaded),
      ),
      this.actions$.pipe(
        ofType(MedicalDocumentActions.updateMedicalDocumentSuccess),
        map(() => this.texts().wallet.saveDocument.documentUpdated),
      ),
      this.actions$.pipe(
        ofType(DossierActions.deleteItemSucceeded),
        map(() => this.texts().dossier.entryDeleted),
      ),
    ).pipe(map((message) => notifySuccess({ message }))),
  );

  readonly tellFailure$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(MedicalDocumentActions.uploadMedicalDocumentFailed),
        // The form is still open or comes back, and shows it.
        filter(
          ({ flow, errorCode }) =>
            uploadRules[flow.origin].confirmationType !== ConfirmationType.PAGE &&
            errorCode !== MedicalDocumentErrorCode.NO_ANSWER,
        ),
        map(({ flow, document, errorCode }) => {
          if (!flow.structuredType || errorCode !== MedicalDocumentErrorCode.UNREADABLE)
            return withSubject(document.name, getUploadErrorMessage(errorCode, this.texts()));
          const { title, text } = this.texts().wallet.uploadDocumentResult.error.vaccinationRecord;
          return `${title}. ${text}`;
        }),
      ),
      this.actions$.pipe(
        ofType(
          MedicalDocumentActions.updateMedicalDocumentFailed,
          MedicalDocumentActions.shareMedicalDocumentFailed,
          DossierActions.updateLabelFailed,
          PersonalLabelActions.saveNewFailed,
          PersonalLabelActions.updateFailed,
          PersonalLabelActions.deleteFailed,
        ),
        map(() => this.texts().common.error.actionFailed),
      ),
      this.actions$.pipe(
        ofType(DossierActions.itemFoundGone),
        map(() => this.texts().common.error.gone),
      ),
      this.actions$.pipe(
        ofType(DossierActions.medicalDocumentLoadFailed),
        map(() => this.texts()),
        map(({ wallet, common }) =>
          [wallet.documents.errors.couldNotOpen, common.error.tryAgainOrSupport].join(' '),
        ),
      ),
      this.actions$.pipe(
        ofType(DossierActions.deleteItemFailed),
        map(({ item }) =>
          isDocument(item)
            ? this.texts().wallet.documents.delete.errors.documentNotDeleted
            : this.texts().common.error.requestFailed,
        ),
      ),
    ).pipe(
      // Above the login page anybody could read what a document is called.
      filter(() => this.isLoggedIn()),
      map((message) => notifyError({ message })),
    ),
  );
}
