import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { Store } from '@ngrx/store';
import { CmsLocale, GeneralContentKey } from '@vylo/core/content/cms';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { MediaService } from '@vylo/core/device/media.service';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { Language } from '@vylo/core/texts/language';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { MedicalDocumentService } from '@vylo/dossier/public/medical-document.service';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { exhaustMap, ignoreElements, mergeMap, map, switchMap, takeUntil } from 'rxjs/operators';
import { VaccinationRecordActions } from './vaccination-record.store';

@Injectable()
export class VaccinationRecordEffects {
  private readonly actions$ = inject(Actions);
  private readonly content = inject(ContentfulService);
  private readonly documents = inject(MedicalDocumentService);
  private readonly language = inject(Store).selectSignal(selectLanguage);
  private readonly media = inject(MediaService);

  /** The server counts it as read from then on. */
  readonly loadRecord$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VaccinationRecordActions.bookletEntered),
      switchMap(({ documentId }) =>
        this.documents.getMedicalDocument(documentId).pipe(
          mergeMap(({ id, name, subjectName, vaccinations }) => [
            VaccinationRecordActions.loadRecordSucceeded({ record: { id, name, subjectName, vaccinations } }),
            DossierActions.dossierItemRead({ itemId: id }),
          ]),
          mapErrorToFailure(VaccinationRecordActions.loadRecordFailed),
        ),
      ),
    ),
  );

  readonly openFile$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VaccinationRecordActions.openFileClicked),
      exhaustMap(({ documentId }) =>
        this.documents.getMedicalDocument(documentId).pipe(
          switchMap(({ file, fileName, contentType }) =>
            this.media.previewContent(file, fileName, contentType),
          ),
          takeUntil(this.actions$.pipe(ofType(routerNavigatedAction))),
          ignoreElements(),
          mapErrorToFailure(DossierActions.medicalDocumentLoadFailed),
        ),
      ),
    ),
  );

  readonly loadInstructions$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VaccinationRecordActions.uploadPageEntered),
      switchMap(() =>
        this.content
          .getGeneralContentByKey(
            GeneralContentKey.MY_VACCINES_UPLOAD,
            CmsLocale[this.language() ?? Language.DE],
          )
          .pipe(
            map((instructions) => VaccinationRecordActions.loadInstructionsSucceeded({ instructions })),
            mapErrorToFailure(VaccinationRecordActions.loadInstructionsFailed),
          ),
      ),
    ),
  );
}
