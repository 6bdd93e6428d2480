import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { type Action, Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { selectShareFileUrl } from '@vylo/dossier/public/dossier.selectors';
import { StructuredDocumentType } from '@vylo/dossier/public/medical-document';
import {
  MedicalDocumentActions,
  uploadMyVaccinesClicked,
} from '@vylo/dossier/public/medical-document.actions';
import { MedicalDocumentFileType, type UploadFlow, uploadRules } from '@vylo/dossier/public/upload-flow';
import { selectIsAuthenticating } from '@vylo/identity/public/shared-auth.store';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { AllergiesActions } from '@vylo/prevention/public/allergies.actions';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { type IconName, iconAddress } from '@vylo/ui/icon/icon.component';
import { EMPTY, type Observable, concat, merge, of } from 'rxjs';
import { exhaustMap, filter, map, switchMap, tap } from 'rxjs/operators';

const UPLOAD = 'Dossier.upload';

type Start = Pick<UploadFlow, 'origin' | 'selectorId'>;
type Source = Pick<UploadFlow, 'fileType' | 'structuredType'>;

const VACCINATION_RECORD = {
  fileType: MedicalDocumentFileType.STRUCTURED,
  structuredType: StructuredDocumentType.VACCINATION_RECORD,
} satisfies Source;

/** Every document begins here: with a tap anywhere in the app, a link, or a file from another app. */
@Injectable()
export class UploadStartEffects {
  private readonly actions$ = inject(Actions);
  private readonly requirements = inject(AccessRequirementsService);
  private readonly router = inject(Router);
  private readonly services = inject(ServiceRepoService);
  private readonly sheets = inject(ActionSheetService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly upgradeFlow = inject(VyloPlusModalService);
  private readonly isAuthenticating = this.store.selectSignal(selectIsAuthenticating);
  private readonly shareFileUrl = this.store.selectSignal(selectShareFileUrl);

  /** A file that comes along waits in the slice, also while the user makes an account for it. */
  readonly startFromAddress$ = createEffect(() =>
    this.actions$.pipe(
      ofType(routerNavigatedAction),
      map(({ payload }) => payload.event.urlAfterRedirects),
      filter((url) => url.startsWith('/page/dossier?')),
      map((url) => this.router.parseUrl(url).queryParamMap),
      map((params) => ({ upload: params.get('upload'), shareFileUrl: params.get('shareFileUrl') })),
      filter(({ upload, shareFileUrl }) => Boolean(upload ?? shareFileUrl)),
      tap(() => this.cleanAddress()),
      switchMap(({ shareFileUrl }) =>
        concat(
          shareFileUrl ? of(DossierActions.shareLinkDetected({ shareFileUrl })) : EMPTY,
          this.unlockUpload(),
        ),
      ),
    ),
  );

  readonly chooseSource$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(DossierActions.uploadButtonClicked),
        map((): Start => ({ origin: 'DOSSIER' })),
      ),
      this.actions$.pipe(
        ofType(DossierActions.documentSelectorUploadButtonClicked),
        map(({ origin, selectorId }): Start => ({ origin, selectorId })),
      ),
      this.actions$.pipe(
        ofType(AllergiesActions.uploadAllergyPassClicked),
        map((): Start => ({ origin: 'ALLERGY_PASS' })),
      ),
    ).pipe(
      exhaustMap((start) => this.choose(start)),
      map((flow) => MedicalDocumentActions.fileTypeSelected({ flow })),
    ),
  );

  readonly startMyVaccines$ = createEffect(() =>
    this.actions$.pipe(
      ofType(uploadMyVaccinesClicked),
      map(() =>
        MedicalDocumentActions.fileTypeSelected({ flow: { origin: 'MY_VACCINES', ...VACCINATION_RECORD } }),
      ),
    ),
  );

  private choose(start: Start): Observable<UploadFlow> {
    const fileShareUrl = this.shareFileUrl();
    if (fileShareUrl && start.origin === 'DOSSIER') {
      return of({ origin: 'SHARED_FILE', fileType: 'SHARE', fileShareUrl });
    }
    const { addDocument, upload } = this.texts().wallet.documents;
    const offersRecord =
      uploadRules[start.origin].offersVaccinationRecord &&
      this.services.isActiveSync('VaccinationRecords.myVaccinesUpload');
    return this.sheets
      .openForResult<Source>({
        id: 'document-upload',
        header: addDocument,
        buttons: [
          toButton(upload.image, 'vylo-essential-photo', { fileType: 'IMAGE' }),
          toButton(upload.camera, 'vylo-essential-camera', { fileType: 'CAMERA' }),
          toButton(upload.file, 'vylo-essential-document', { fileType: 'DOCUMENT' }),
          toButton(upload.scan, 'vylo-essential-scan', { fileType: 'SCAN' }),
          ...(offersRecord
            ? [toButton(upload.vaccinationRecord, 'vylo-feature-vaccination', VACCINATION_RECORD)]
            : []),
          { text: this.texts().common.actions.cancel, role: 'cancel' },
        ],
      })
      .pipe(
        map(({ data: source }) => source),
        filter((source) => source !== undefined),
        map((source) => ({ ...start, ...source })),
      );
  }

  /** Who still misses something gets helped to it first. */
  private unlockUpload(): Observable<Action> {
    const vyloPlusActions = this.requirements.resolveRequiredActions(this.services.getAccessChecks(UPLOAD));
    return this.upgradeFlow
      .openVyloPlusModal({ vyloPlusActions, canDismiss: true, serviceFeature: UPLOAD })
      .pipe(
        // Who leaves for a login comes back to the upload.
        filter(({ dismiss }) => !dismiss || !this.isAuthenticating()),
        map(({ dismiss }) =>
          dismiss ? DossierActions.shareFileDropped() : DossierActions.uploadButtonClicked(),
        ),
      );
  }

  /** The kit opens the same address again at every return to the tab. */
  private cleanAddress(): void {
    this.router
      .navigate([], {
        queryParams: { upload: null, shareFileUrl: null },
        queryParamsHandling: 'merge',
        replaceUrl: true,
      })
      .catch((error: unknown) => logger.error('Removing of query param failed', error));
  }
}

const toButton = (text: string, icon: IconName, data: Source) => ({ text, icon: iconAddress(icon), data });
