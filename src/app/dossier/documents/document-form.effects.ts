import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { LazyFilesService, isMissingFile } from '@vylo/core/modals/lazy-files.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { selectUploadOf } from '@vylo/dossier/public/medical-document.store';
import {
  MedicalDocumentErrorCode,
  type UploadFlow,
  getUploadErrorMessage,
  isWorthAnotherTry,
} from '@vylo/dossier/public/upload-flow';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { EMPTY, type Observable, concat, defer, of } from 'rxjs';
import { catchError, exhaustMap, filter, map, mergeMap, switchMap, take } from 'rxjs/operators';
import { CaptureError } from './capture-error';
import type { CapturedFile } from './captured-file';
import { DocumentCaptureService } from './document-capture.service';
import { RestoredFileService } from './restored-file.service';

type FailedUpload = ReturnType<typeof MedicalDocumentActions.uploadMedicalDocumentFailed>;

const loadForm = async () => (await import('./medical-document.component')).MedicalDocumentComponent;

/** From the chosen source to the form that describes the document. */
@Injectable()
export class DocumentFormEffects {
  private readonly actions$ = inject(Actions);
  private readonly files = inject(DocumentCaptureService);
  private readonly restored = inject(RestoredFileService);
  private readonly lazyFiles = inject(LazyFilesService);
  private readonly modals = inject(ModalService);
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();
  private readonly store = inject(Store);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);

  readonly addDocument$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedicalDocumentActions.fileTypeSelected,
        MedicalDocumentActions.retryUploadMedicalDocumentClicked,
      ),
      mergeMap(({ flow, type }) =>
        (type === MedicalDocumentActions.fileTypeSelected.type ? this.introduce(flow) : of(true)).pipe(
          filter(Boolean),
          switchMap(() => this.capture(flow)),
          // While the phone showed its camera, the session may have come to its end.
          filter(() => this.isLoggedIn()),
          // Each form follows its own upload, also after one that has failed.
          switchMap((file) => this.describe({ ...flow }, file)),
        ),
      ),
      filter((link) => link !== undefined),
      map((link) => go({ path: [link] })),
    ),
  );

  readonly addRestoredFile$ = createEffect(() =>
    this.restored.file$.pipe(
      switchMap((file) => this.describe({ origin: 'DOSSIER', fileType: 'CAMERA' }, file)),
      filter((link) => link !== undefined),
      map((link) => go({ path: [link] })),
    ),
  );

  readonly editDocument$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(MedicalDocumentActions.openEditDocumentModal),
        exhaustMap(({ dossierItem }) =>
          this.modals.openForResult({
            id: 'modal_edit_medical_document',
            component: { load: loadForm },
            componentProps: { dossierItem },
            backdropDismiss: false,
          }),
        ),
      ),
    { dispatch: false },
  );

  /** Gives the page to go to. Who closes the form while it sends gets it back if that fails. */
  private describe(
    flow: UploadFlow,
    file: CapturedFile,
    failed?: FailedUpload,
  ): Observable<string | undefined> {
    return this.modals
      .openForResult<{ routerLink?: string }>({
        id: 'modal_upload_medical_document',
        component: { load: loadForm },
        componentProps: { flow, file, document: failed?.document, errorCode: failed?.errorCode },
        // What was entered goes only when the user says so.
        backdropDismiss: false,
      })
      .pipe(
        switchMap(({ data }) => {
          const isSending = this.store.selectSignal(selectUploadOf(flow))()?.loading;
          const again$ = this.unsent(flow).pipe(switchMap((unsent) => this.describe(flow, file, unsent)));
          return concat(of(data?.routerLink), isSending ? again$ : EMPTY);
        }),
      );
  }

  /** What is still to be stored, as far as anybody knows. */
  private unsent(flow: UploadFlow): Observable<FailedUpload> {
    const { uploadMedicalDocumentFailed, uploadMedicalDocumentSucceeded } = MedicalDocumentActions;
    return this.actions$.pipe(
      ofType(uploadMedicalDocumentFailed, uploadMedicalDocumentSucceeded),
      filter((answer) => answer.flow === flow),
      take(1),
      filter((answer) => answer.type === uploadMedicalDocumentFailed.type),
      filter(({ errorCode }) => isWorthAnotherTry(errorCode) && this.isLoggedIn()),
    );
  }

  /** Where vaccination records come from needs a word first. */
  private introduce({ structuredType }: UploadFlow): Observable<boolean> {
    if (!structuredType) return of(true);
    return this.modals
      .openForResult<{ upload?: true }>({
        id: 'modal_my_vaccines_upload_page',
        immediateResult: true,
        component: {
          load: async () =>
            (await import('../vaccination-records/my-vaccines-upload.component')).MyVaccinesUploadComponent,
        },
      })
      .pipe(map(({ data }) => data?.upload === true));
  }

  private capture(flow: UploadFlow) {
    return defer(() => this.files.capture(flow)).pipe(
      filter((file) => file !== null),
      catchError((error: unknown) => {
        const isKnown = error instanceof CaptureError;
        if (!isKnown) logger.error(`No document from ${flow.fileType}`, error);
        const code = isKnown ? error.code : MedicalDocumentErrorCode.GENERIC_ERROR;
        // A browser never asks again for a file of the app that it once failed to get.
        if (isMissingFile(error)) void this.lazyFiles.tell(error);
        else void this.notify.notifyError(getUploadErrorMessage(code, this.texts()));
        return EMPTY;
      }),
    );
  }
}
