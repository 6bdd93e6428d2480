import { HttpErrorResponse, HttpStatusCode } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { MediaService } from '@vylo/core/device/media.service';
import { ShareService } from '@vylo/core/device/share.service';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { isRefused } from '@vylo/core/request/failure';
import { injectTexts } from '@vylo/core/texts/texts';
import { EMPTY, forkJoin } from 'rxjs';
import { concatMap, map, mergeMap, switchMap, throwIfEmpty } from 'rxjs/operators';
import { DossierService } from './dossier.service';
import type { MedicalDocumentWithFile } from './medical-document';
import { MedicalDocumentActions } from './medical-document.actions';
import { MedicalDocumentService } from './medical-document.service';
import { MedicalDocumentErrorCode } from './upload-flow';

/** Stores documents, changes them and hands them to other apps. */
@Injectable()
export class MedicalDocumentEffects {
  private readonly actions$ = inject(Actions);
  private readonly documents = inject(MedicalDocumentService);
  private readonly dossier = inject(DossierService);
  private readonly media = inject(MediaService);
  private readonly shareSheet = inject(ShareService);
  private readonly texts = injectTexts();

  readonly uploadMedicalDocument$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalDocumentActions.uploadMedicalDocument),
      // A large file on a weak line keeps no other waiting.
      mergeMap(({ flow, document, fileBlob }) =>
        this.documents.uploadMedicalDocument(document, fileBlob, flow.fileType).pipe(
          // A lost session ends the request without an answer.
          throwIfEmpty(),
          map((stored) => MedicalDocumentActions.uploadMedicalDocumentSucceeded({ flow, document: stored })),
          mapErrorToAction((error) =>
            MedicalDocumentActions.uploadMedicalDocumentFailed({
              flow,
              document,
              errorCode: toErrorCode(error),
            }),
          ),
        ),
      ),
    ),
  );

  readonly updateMedicalDocument$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalDocumentActions.updateMedicalDocument),
      concatMap(({ changes }) =>
        forkJoin([
          this.documents.updateMedicalDocument(changes),
          this.dossier.assignLabels(changes.id, changes.labels),
        ]).pipe(
          // A lost session ends the requests without an answer.
          throwIfEmpty(),
          map(() => MedicalDocumentActions.updateMedicalDocumentSuccess({ changes })),
          mapErrorToAction(() => MedicalDocumentActions.updateMedicalDocumentFailed({ changes })),
        ),
      ),
    ),
  );

  readonly shareMedicalDocument$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalDocumentActions.shareMedicalDocument),
      switchMap(({ medicalDocumentId }) =>
        this.documents.getMedicalDocument(medicalDocumentId).pipe(
          switchMap((document) => this.share(document)),
          mapErrorToFailure(MedicalDocumentActions.shareMedicalDocumentFailed),
        ),
      ),
    ),
  );

  private share({ file, fileName, contentType }: MedicalDocumentWithFile) {
    return this.media.saveInCacheDirectory(file, fileName, contentType).pipe(
      switchMap((address) =>
        this.shareSheet
          .shareFile(address, fileName, this.texts().wallet.documents.shareDocument)
          // Closed without a choice, too.
          .catch((error: unknown) => logger.info('The document was not shared', error)),
      ),
      switchMap(() => EMPTY),
    );
  }
}

const REFUSED_TYPE = 'Trying to store document with invalid content type:';

function toErrorCode(error: unknown): MedicalDocumentErrorCode {
  if (!(error instanceof HttpErrorResponse)) return MedicalDocumentErrorCode.GENERIC_ERROR;
  if (!isRefused(error)) return MedicalDocumentErrorCode.NO_ANSWER;
  const { message } = (error.error ?? {}) as { message?: string };
  if (message?.includes(REFUSED_TYPE)) return MedicalDocumentErrorCode.INVALID_CONTENT_TYPE;
  const byStatus: Partial<Record<number, MedicalDocumentErrorCode>> = {
    [HttpStatusCode.PayloadTooLarge]: MedicalDocumentErrorCode.EXCEEDED_FILE_SIZE,
    [HttpStatusCode.BadRequest]: MedicalDocumentErrorCode.UNREADABLE,
  };
  return byStatus[error.status] ?? MedicalDocumentErrorCode.GENERIC_ERROR;
}
