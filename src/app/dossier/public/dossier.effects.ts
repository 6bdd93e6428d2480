import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { type Action, Store } from '@ngrx/store';
import { PushNotificationActions } from '@vylo/analytics/public/push-notification.store';
import { goneIsDeleted } from '@vylo/core/request/ask-again';
import { MediaService } from '@vylo/core/device/media.service';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { isGone } from '@vylo/core/request/gone';
import { go } from '@vylo/core/store/core.actions';
import { MedicalMessageService } from '@vylo/doctors/public/medical-message.service';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { PrescriptionActions } from '@vylo/pharmacy/public/prescription.actions';
import { PreventionAssessmentService } from '@vylo/prevention/public/prevention-assessment.service';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { type Observable, defer, of, timer } from 'rxjs';
import {
  catchError,
  concatMap,
  debounce,
  filter,
  ignoreElements,
  map,
  mergeMap,
  startWith,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs/operators';
import { AssessmentService } from './assessment.service';
import type { DeletableItem, DossierItem } from './dossier-item';
import { DossierItemType } from './dossier-item-type';
import { DossierActions } from './dossier.actions';
import { isKnownItem } from './dossier.store';
import { selectEducationDossierItems, selectItems } from './dossier.selectors';
import { DossierService } from './dossier.service';
import { MedicalDocumentActions } from './medical-document.actions';
import { MedicalDocumentService } from './medical-document.service';
import { selectPersonalLabels } from './personal-label.store';

/** Milliseconds. Often a page follows the layout and asks, too. */
const WAIT_AFTER_LAYOUT = 400;

/** Loads the dossier, and keeps on the server what happens to its entries. */
@Injectable()
export class DossierEffects {
  private readonly actions$ = inject(Actions);
  private readonly assessments = inject(AssessmentService);
  private readonly documents = inject(MedicalDocumentService);
  private readonly dossier = inject(DossierService);
  private readonly media = inject(MediaService);
  private readonly messages = inject(MedicalMessageService);
  private readonly preventionAssessments = inject(PreventionAssessmentService);
  private readonly store = inject(Store);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  private readonly items = this.store.selectSignal(selectItems);
  private readonly labels = this.store.selectSignal(selectPersonalLabels);
  private readonly introductions = this.store.selectSignal(selectEducationDossierItems);

  readonly loadDossierItems$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        LayoutActions.loadLayoutSucceeded,
        LayoutActions.dossierPageEntered,
        LayoutActions.dossierPageRefreshed,
        PushNotificationActions.actionPerformed,
        PushNotificationActions.notificationReceived,
        InsurerSelectActions.onboardingCompleted,
        SymptomcheckerActions.evaluateAssessmentSuccess,
        MedicalDocumentActions.uploadMedicalDocumentSucceeded,
        // What failed may be stored all the same.
        MedicalDocumentActions.uploadMedicalDocumentFailed,
        // Half of it may be stored.
        MedicalDocumentActions.updateMedicalDocumentFailed,
        PrescriptionActions.prescriptionOverviewEntered,
        PrescriptionActions.sendDeliveryOrderSuccess,
        PrescriptionActions.sendPickUpOrderSucceeded,
        PrescriptionActions.prescriptionAlreadyRedeemed,
      ),
      filter(
        ({ type }) =>
          this.isLoggedIn() ||
          this.isPreview() ||
          // Whoever has logged out and comes back by a link: the request leads to the login page.
          type === LayoutActions.dossierPageEntered.type,
      ),
      debounce(({ type }) => timer(type === LayoutActions.loadLayoutSucceeded.type ? WAIT_AFTER_LAYOUT : 0)),
      switchMap(() => this.load().pipe(startWith(DossierActions.loadDossierItemsStarted()))),
    ),
  );

  readonly openDossierItem$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.dossierItemClicked),
      map(({ route }) => go(route)),
    ),
  );

  readonly openIntroduction$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.aboutEducationDossierMenuClicked),
      map(() =>
        DossierActions.dossierItemClicked({
          item: this.introductions()[0] ?? { type: DossierItemType.EDUCATION },
          route: { path: ['/dossier/education-detail'] },
        }),
      ),
    ),
  );

  /** Who has gone elsewhere or tidies up does not want it any more. */
  readonly openMedicalDocument$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.medicalDocumentItemClicked),
      switchMap(({ document }) =>
        document.structuredType
          ? of(go({ path: ['/vaccination-records/booklet', document.id] }))
          : this.documents.getMedicalDocument(document.id).pipe(
              map((loaded) => DossierActions.medicalDocumentLoaded({ document: loaded })),
              mapErrorToAction((error) =>
                isGone(error)
                  ? DossierActions.itemFoundGone({ itemId: document.id })
                  : DossierActions.medicalDocumentLoadFailed(),
              ),
              takeUntil(
                this.actions$.pipe(ofType(routerNavigatedAction, DossierActions.deleteItemConfirmed)),
              ),
            ),
      ),
    ),
  );

  readonly previewMedicalDocument$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.medicalDocumentLoaded),
      switchMap(({ document: { id, structuredType, file, fileName, contentType } }) =>
        structuredType
          ? of(go({ path: ['/vaccination-records/booklet', id] }))
          : this.media
              .previewContent(file, fileName, contentType)
              .pipe(ignoreElements(), mapErrorToFailure(DossierActions.medicalDocumentLoadFailed)),
      ),
    ),
  );

  readonly assignLabels$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.labelsChosen),
      concatMap(({ dossierItemId, personalLabels }) =>
        this.dossier.assignLabels(dossierItemId, personalLabels).pipe(
          // One of them may have got another name meanwhile.
          map(() =>
            personalLabels.map((chosen) => this.labels().find(({ id }) => id === chosen.id) ?? chosen),
          ),
          map((named) => DossierActions.updateLabelSucceeded({ dossierItemId, personalLabels: named })),
          mapErrorToFailure(DossierActions.updateLabelFailed),
        ),
      ),
    ),
  );

  readonly deleteItem$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.deleteItemConfirmed),
      mergeMap(({ item }) =>
        this.delete(item).pipe(
          goneIsDeleted(),
          map(() => DossierActions.deleteItemSucceeded({ itemId: item.id })),
          mapErrorToAction(() => DossierActions.deleteItemFailed({ item })),
        ),
      ),
    ),
  );

  readonly markIntroductionAsRead$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.educationDossierItemDetailEntered),
      map(() => this.introductions()[0]),
      filter((item) => item !== undefined),
      filter(({ read }) => !read),
      mergeMap(({ id }) =>
        this.dossier.setDossierEducationItemRead(id).pipe(
          catchError((error: unknown) => {
            logger.error('The introduction stays unread on the server', error);
            return of(null);
          }),
          map(() => DossierActions.dossierItemRead({ itemId: id })),
        ),
      ),
    ),
  );

  readonly markPrescriptionAsRead$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.prescriptionDetailEntered),
      map(({ itemId }) => DossierActions.dossierItemRead({ itemId })),
    ),
  );

  /** An answer that a change has overtaken would bring back what was before: asked again. */
  private load(): Observable<Action> {
    return defer(() => {
      const before = this.items();
      return this.dossier.getItems(this.isPreview()).pipe(
        tap(({ items }) => warnOfUnknown(items)),
        switchMap((data) =>
          this.items() === before ? of(DossierActions.setDossierItems({ data })) : this.load(),
        ),
        mapErrorToFailure(DossierActions.loadDossierItemsFailed),
      );
    });
  }

  private delete({ id, type }: DeletableItem): Observable<unknown> {
    const deleteDocument = () => this.documents.deleteMedicalDocument(id);
    const deletions: Record<DeletableItem['type'], () => Observable<unknown>> = {
      UPLOADED_MEDICAL_DOCUMENT: deleteDocument,
      RECEIVED_MEDICAL_DOCUMENT: deleteDocument,
      STRUCTURED_DOCUMENT: deleteDocument,
      ASSESSMENT: () => this.assessments.deleteAssessment(id),
      PREVENTION_ASSESSMENT: () => this.preventionAssessments.deleteAssessment(id),
      EDUCATION: () => this.dossier.deleteEducationDossierItem(id),
      MEDICAL_MESSAGE: () => this.messages.deleteMedicalMessage(id),
    };
    return deletions[type]();
  }
}

/** Users miss entries of such kinds in the list. */
function warnOfUnknown(items: readonly DossierItem[]): void {
  const kinds = new Set(items.filter((item) => !isKnownItem(item)).map(({ type }) => type));
  if (kinds.size > 0) logger.warn(`Entries of an unknown kind: ${[...kinds].join(', ')}`);
}
