import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { GONE } from '@vylo/core/request/gone';
import { failureOf } from '@vylo/core/request/failure';
import { type DossierItem, isDocument, isOfType } from '@vylo/dossier/public/dossier-item';
import { type Observable, throwError } from 'rxjs';
import { exhaustMap, map, switchMap } from 'rxjs/operators';
import { DoctorDocumentActions } from '../public/doctor-document.actions';
import { DoctorDocumentService } from '../public/doctor-document.service';
import { selectAssessmentToken, selectDocumentToShare } from '../public/doctor-document.store';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { HealthProvider } from '../public/health-provider';

const isAssessment = isOfType('ASSESSMENT');

/** Lets the user choose a doctor for an entry of the dossier, and sends it there. */
@Injectable()
export class DoctorDocumentEffects {
  private readonly actions$ = inject(Actions);
  private readonly documents = inject(DoctorDocumentService);
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly documentToShare = this.store.selectSignal(selectDocumentToShare);
  private readonly assessmentToken = this.store.selectSignal(selectAssessmentToken);

  readonly openShareModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DoctorPageActions.sendAssessmentDocument, DoctorPageActions.sendMedicalDocument),
        // A second tap opens no second one.
        exhaustMap(() =>
          this.modals.openForResult({
            id: 'modal_choose_doctor',
            component: {
              load: async () => (await import('./choose-doctor.component')).ChooseDoctorComponent,
            },
            priority: ModalPriority.BLOCKER,
            immediateResult: true,
            // The window's own buttons say when it may be left.
            backdropDismiss: false,
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly shareDocument$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DoctorDocumentActions.doctorChosen),
      switchMap(({ doctor }) =>
        this.send(this.documentToShare(), doctor).pipe(
          map(() => DoctorDocumentActions.shareDocumentSucceeded()),
          mapErrorToAction((error) =>
            DoctorDocumentActions.shareDocumentFailed({ reason: failureOf(error) }),
          ),
        ),
      ),
    ),
  );

  private send(item: DossierItem | undefined, { id, extensions }: HealthProvider): Observable<unknown> {
    const doctorId = extensions?.doctorConnect?.connectId ?? id;
    const token = this.assessmentToken();
    if (token) return this.documents.shareAssessmentPdf(token, doctorId);
    if (item && isAssessment(item)) return this.documents.shareAssessmentPdf(item.token, doctorId);
    if (item && isDocument(item)) return this.documents.shareMedicalDocument(item.id, doctorId);
    return throwError(() => new HttpErrorResponse({ status: GONE, statusText: 'Not in the dossier' }));
  }
}
