import { Injectable, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { buildIcsCalendar } from '@vylo/core/dates/ics-calendar';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { AppLauncherService } from '@vylo/core/device/app-launcher.service';
import { FileConstants } from '@vylo/core/device/file-constants';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { MediaService } from '@vylo/core/device/media.service';
import { openOutside } from '@vylo/core/device/open-outside';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import * as CoreActions from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { openFeedbackFromHausmittel } from '@vylo/knowledge/public/home-remedy.actions';
import { MedicalConditionPageActions } from '@vylo/knowledge/public/medical-condition.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import type { AssessmentDetail } from '@vylo/symptomchecker/public/assessment-detail';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { EMPTY, type Observable } from 'rxjs';
import { catchError, concatMap, exhaustMap, map, tap } from 'rxjs/operators';
import { DuromelAppLinks, HEALTH_COACH_PAGE, MyTessanAppLinks, linksFor } from './partner-links';

const { openMyTessan, openDuromel } = CoreActions.openExternalAppOrStore;
const { openCorisal, openCorisalQuestions } = CoreActions.openExternalDynamicLink;

/** Ways out of the app: web pages, maps, the calendar, apps of partners. */
@Injectable()
export class OutboundLinkEffects {
  private readonly actions$ = inject(Actions);
  private readonly browser = inject(InAppBrowserService);
  private readonly launcher = inject(AppLauncherService);
  private readonly media = inject(MediaService);
  private readonly notify = inject(NotifyService);
  private readonly platform = inject(PLATFORM);
  private readonly device = inject(Platform);
  private readonly sheets = inject(ActionSheetService);
  private readonly texts = injectTexts();

  readonly openFeedbackGoogleFormsAuthInAppBrowser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        ProfileActions.openFeedback,
        SymptomcheckerActions.openFeedbackSymptomchecker,
        openFeedbackFromHausmittel,
        MedicalConditionPageActions.feedBackOpened,
      ),
      map(() =>
        CoreActions.inAppBrowserOpen({ url: this.texts().common.service.url.feedbackGoogleForms.auth }),
      ),
    ),
  );

  readonly openFeedbackGoogleFormsSymptomcheckerInAppBrowser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.openSymptomcheckerResultFeedback),
      map(({ assessment }) => {
        const form = this.texts().common.service.url.feedbackGoogleForms.symptomcheckerEnd;
        return CoreActions.inAppBrowserOpen({ url: form + answersOf(assessment) });
      }),
    ),
  );

  readonly openMapsApp$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.openMapsApp),
        exhaustMap(({ address }) => this.showMapsSheet(address)),
      ),
    { dispatch: false },
  );

  readonly createCalendarEvent$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TelemedicineActions.createCalendarEvent, PharmacyAppointmentActions.createCalendarEvent),
        concatMap(({ title, startDate, endDate, filePrefix }) =>
          this.media
            .openFileFromContent(
              buildIcsCalendar(title, startDate, endDate),
              `${filePrefix}-appointment.ics`,
              FileConstants.MimeType.ICS,
              true,
            )
            .pipe(
              catchError((error: unknown) => {
                logger.error(`${filePrefix}createEventCalendar failed`, error);
                const { eventNotAdded } = this.texts().telemedicine.book.addCalendar.errors;
                void this.notify.notifyError(eventNotAdded);
                return EMPTY;
              }),
            ),
        ),
      ),
    { dispatch: false },
  );

  readonly openExternalAppOrStore$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(openMyTessan, openDuromel),
        concatMap(({ type }) =>
          this.openAppOrStore(type === openMyTessan.type ? MyTessanAppLinks : DuromelAppLinks),
        ),
      ),
    { dispatch: false },
  );

  readonly openExternalDynamicLinkApp$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(openCorisal, openCorisalQuestions),
        tap(({ type }) => {
          if (this.platform === 'web') return;
          openOutside(type === openCorisal.type ? HEALTH_COACH_PAGE : `${HEALTH_COACH_PAGE}/dossier`);
        }),
      ),
    { dispatch: false },
  );

  private showMapsSheet(address: string): Observable<unknown> {
    const { openInAppleMaps, openInGoogleMaps, cancel } = this.texts().common.actions;
    const place = escapeSeparators(address);
    const apple = {
      text: openInAppleMaps,
      role: 'destructive',
      handler: () => openOutside(`https://maps.apple.com/?q=${place}`),
    };
    const google = {
      text: openInGoogleMaps,
      role: 'destructive',
      handler: () => openOutside(`https://www.google.com/maps/search/?api=1&query=${place}`),
    };
    const hasAppleMaps = this.device.is('ios') || this.device.is('desktop');
    return this.sheets.openForResult({
      id: 'open-in-maps',
      header: address,
      cssClass: 'ways-out',
      buttons: [...(hasAppleMaps ? [apple] : []), google, { text: cancel, role: 'cancel' }],
    });
  }

  private async openAppOrStore(links: typeof MyTessanAppLinks): Promise<void> {
    if (this.platform === 'web') return;
    const { appUrl, storeUrl } = linksFor(this.platform, links);
    try {
      if (!(await this.launcher.open(appUrl))) openOutside(storeUrl);
    } catch (error) {
      logger.error('Failed to open external App', error);
    }
  }
}

/** The fields of the form that are filled in already. */
function answersOf({ id, createDate, assessment }: AssessmentDetail): string {
  const decisions = assessment?.decisions;
  return [
    `&entry.1071240945=${id}`,
    `&entry.1569692040=${formatDate(createDate, 'dd.MM.yyyy_HH:mm:ss')}`,
    `&entry.493093737=${decisions?.decisionItem1?.decisionCode ?? ''}`,
    `&entry.1821312781=${decisions?.decisionItems2?.[0]?.decisionCode ?? ''}`,
  ].join('');
}

/** What would end the address early. The rest goes as it is written. */
const escapeSeparators = (text: string): string => text.replace(/[%&#+]/g, encodeURIComponent);
