import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { Store } from '@ngrx/store';
import { FileConstants } from '@vylo/core/device/file-constants';
import { MediaService } from '@vylo/core/device/media.service';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { go } from '@vylo/core/store/core.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { TelemedicineAppointmentService } from '@vylo/telemedicine/public/telemedicine-appointment.service';
import { ignoreElements, map, switchMap, takeUntil } from 'rxjs/operators';
import type { VaccinationConsultationIntent } from '../../public/vaccination-consultation';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectVaccinationConsultationState } from '../../public/vaccination-consultation.store';

const { setConcern, setLifeSituation, setMigration, setTolerance, setTrip } = VaccinationConsultationActions;

/** What has to be known depends on what the consultation is about. */
const FIRST_PAGE: Readonly<Record<VaccinationConsultationIntent, string>> = {
  VACCINATION_FOR_TRAVELLING: 'trip',
  PRESCRIPTION_FOR_VACCINATION: 'life-situation',
  VACCINATION_CHECK: 'life-situation',
  QUESTIONS_ABOUT_VACCINATION: 'concern',
  OTHER: 'concern',
};
const NEXT_PAGE = {
  [setTrip.type]: 'life-situation',
  [setLifeSituation.type]: 'tolerance',
  [setTolerance.type]: 'migration',
  [setMigration.type]: 'step-two-start',
  [setConcern.type]: 'step-two-start',
} as const;

const open = (page: string) => go({ path: ['/vaccination/consultation', page] });

/** Leads from question to question, and to the booking of the call-back. */
@Injectable()
export class VaccinationConsultationEffects {
  private readonly actions$ = inject(Actions);
  private readonly media = inject(MediaService);
  private readonly telemedicine = inject(TelemedicineAppointmentService);
  private readonly consultation = inject(Store).selectSignal(selectVaccinationConsultationState);

  readonly askFirst$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VaccinationConsultationActions.setIntent),
      map(({ intent }) => open(FIRST_PAGE[intent ?? 'OTHER'])),
    ),
  );

  readonly askNext$ = createEffect(() =>
    this.actions$.pipe(
      ofType(setTrip, setLifeSituation, setTolerance, setMigration, setConcern),
      map(({ type }) => open(NEXT_PAGE[type])),
    ),
  );

  readonly startTelmedBooking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VaccinationConsultationActions.startTelmedBooking),
      map(() => go({ path: ['/telemedicine/main'], query: { type: 'VACCINATION_CONSULTATION' } })),
    ),
  );

  /** Who has gone elsewhere does not want it any more. */
  readonly generatePdf$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VaccinationConsultationActions.generatePdf),
      switchMap(() =>
        this.telemedicine.vaccinationConsultationPreviewPdf(this.consultation()).pipe(
          map((file) =>
            VaccinationConsultationActions.pdfGenerated({ file, name: 'vaccination-consultation.pdf' }),
          ),
          mapErrorToFailure(DossierActions.medicalDocumentLoadFailed),
          takeUntil(this.actions$.pipe(ofType(routerNavigatedAction))),
        ),
      ),
    ),
  );

  readonly previewPdf$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VaccinationConsultationActions.pdfGenerated),
      switchMap(({ file, name }) =>
        this.media
          .previewBinaryContent(file, name, FileConstants.MimeType.PDF)
          .pipe(ignoreElements(), mapErrorToFailure(DossierActions.medicalDocumentLoadFailed)),
      ),
    ),
  );
}
