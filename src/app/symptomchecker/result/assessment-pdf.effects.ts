import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { FileConstants } from '@vylo/core/device/file-constants';
import { MediaService } from '@vylo/core/device/media.service';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { EMPTY, type Observable, from } from 'rxjs';
import { catchError, finalize, switchMap, takeUntil } from 'rxjs/operators';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { SymptomcheckerService } from '../public/symptomchecker.service';

/** Shows an assessment as a document, to print or to hand on. */
@Injectable()
export class AssessmentPdfEffects {
  private readonly actions$ = inject(Actions);
  private readonly dates = inject(DateFnsService);
  private readonly media = inject(MediaService);
  private readonly notify = inject(NotifyService);
  private readonly overlay = inject(LoadingOverlayService);
  private readonly symptomchecker = inject(SymptomcheckerService);
  private readonly language = inject(Store).selectSignal(selectLanguage);
  private readonly texts = injectTexts();

  readonly downloadAsPdf$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SymptomcheckerActions.downloadAsPdf),
        switchMap(({ assessmentToken, date }) =>
          this.show(assessmentToken, `assessment_${this.dates.formatLocalDate(date, 'yyyyMMdd_HHmm')}.pdf`),
        ),
      ),
    { dispatch: false },
  );

  private show(assessmentToken: string, fileName: string): Observable<void> {
    const waiting = this.overlay.show({
      message: this.texts().common.messages.loadingPdf,
      translucent: true,
      backdropDismiss: true,
    });
    return from(waiting).pipe(
      switchMap(() => this.symptomchecker.deliverPdf(assessmentToken, this.language() ?? 'de')),
      switchMap((pdf) => this.media.previewBinaryContent(pdf, fileName, FileConstants.MimeType.PDF)),
      catchError((error: unknown) => {
        logger.error('downloadAsPdf failed', error);
        void this.notify.notifyError(this.texts().common.error.requestFailed);
        return EMPTY;
      }),
      // Who has gone elsewhere does not want it any more.
      takeUntil(this.actions$.pipe(ofType(routerNavigatedAction))),
      finalize(() => void this.overlay.hideSilently()),
    );
  }
}
