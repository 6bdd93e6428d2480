import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { type Failure, failureOf } from '@vylo/core/request/failure';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { backAnimated, go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { withSubject } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { of } from 'rxjs';
import { concatMap, filter, map, skipWhile, switchMap, take, throttleTime } from 'rxjs/operators';
import { selectEntities } from '../public/doctor-item.store';
import { DoctorService } from '../public/doctor.service';
import { ReceivedAttachmentType } from '../public/medical-message';
import { MedicalMessageActions } from '../public/medical-message.actions';
import { MedicalMessageService } from '../public/medical-message.service';
import { selectDrafts } from '../public/medical-message.store';
import { isMedicalMessageActive } from '../public/provider-rules';

const COMPOSE_PAGE = '/medical-message/compose-message';
const ACTIVATION_PAGE = '/medical-message/activation';

/** Milliseconds. */
const PAUSE_IN_WRITING = 300;

/** Sends and reads messages, and asks practices to take them. */
@Injectable()
export class MedicalMessageEffects {
  private readonly actions$ = inject(Actions);
  private readonly doctors = inject(DoctorService);
  private readonly messages = inject(MedicalMessageService);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly entities = this.store.selectSignal(selectEntities);
  private readonly texts = injectTexts();

  /** Phones throw away pages in the background. */
  readonly keepDrafts$ = createEffect(
    () =>
      this.store.select(selectDrafts).pipe(
        // Until the device has told what it kept there is none.
        skipWhile((drafts) => !drafts?.length),
        // At once, too: the page may be gone right after "Send".
        throttleTime(PAUSE_IN_WRITING, undefined, { leading: true, trailing: true }),
        concatMap((drafts) => this.storage.setSecureJSON(StorageKey.MESSAGE_DRAFTS, drafts)),
      ),
    { dispatch: false },
  );

  readonly send$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalMessageActions.sendMedicalMessageClicked),
      switchMap(({ medicalMessage }) => {
        const { providerId } = medicalMessage;
        return this.messages.sendMedicalMessage(medicalMessage).pipe(
          map(() => MedicalMessageActions.sendMedicalMessageSucceeded({ providerId })),
          mapErrorToAction((error) =>
            MedicalMessageActions.sendMedicalMessageFailed({ providerId, reason: failureOf(error) }),
          ),
        );
      }),
    ),
  );

  /** A page only for those who have waited: who has gone on may be writing the next message. */
  readonly showOutcome$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalMessageActions.sendMedicalMessageClicked),
      concatLatestFrom(() => this.store.select(selectDrafts)),
      map(([{ medicalMessage }, drafts]) => ({
        visit: this.router.lastSuccessfulNavigation(),
        practice: drafts
          ?.map(({ provider }) => provider?.organization)
          .find((organization) => organization?.id === medicalMessage.providerId),
      })),
      switchMap(({ visit, practice }) =>
        this.actions$.pipe(
          ofType(
            MedicalMessageActions.sendMedicalMessageSucceeded,
            MedicalMessageActions.sendMedicalMessageFailed,
          ),
          take(1),
          map((answer) => ({
            practice,
            failure: answer.type === MedicalMessageActions.sendMedicalMessageFailed.type && answer.reason,
            hasWaited: visit === this.router.lastSuccessfulNavigation(),
          })),
        ),
      ),
      map(({ failure, hasWaited, practice }) =>
        hasWaited
          ? go({ path: [`/medical-message/message-sent-${failure ? 'failure' : 'success'}`], anew: true })
          : this.tell(failure, practice?.name),
      ),
    ),
  );

  readonly load$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedicalMessageActions.medicalMessageDetailPageEntered,
        MedicalMessageActions.loadMedicalMessageDetailRetryClicked,
      ),
      switchMap(({ messageId }) =>
        this.messages.getMedicalMessageDetails(messageId).pipe(
          map((medicalMessage) =>
            MedicalMessageActions.loadMedicalMessageDetailSucceeded({ medicalMessage }),
          ),
          mapErrorToFailure(MedicalMessageActions.loadMedicalMessageDetailFailed),
        ),
      ),
    ),
  );

  readonly activate$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalMessageActions.activateMedicalMessageClicked),
      switchMap(({ providerId }) =>
        this.messages.activate(providerId).pipe(
          map(() => MedicalMessageActions.activateMedicalMessageSucceeded({ providerId })),
          mapErrorToAction(() => MedicalMessageActions.activateMedicalMessageFailed({ providerId })),
        ),
      ),
    ),
  );

  /** Whoever has left the page meanwhile stays where they are. */
  readonly showActivation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        MedicalMessageActions.activateMedicalMessageSucceeded,
        MedicalMessageActions.activateMedicalMessageFailed,
      ),
      map(({ providerId }) => [ACTIVATION_PAGE, providerId]),
      filter((page) => this.isAt(...page)),
      map((page) => go({ path: [...page, 'result'] })),
    ),
  );

  readonly returnToMessage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalMessageActions.activateMedicalMessageBackButtonClicked),
      map(() => backAnimated({ path: [COMPOSE_PAGE] })),
    ),
  );

  readonly chooseProvider$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalMessageActions.medicalMessageButtonClicked),
      switchMap(({ providerId }) => {
        const { url } = this.router;
        const known = this.entities()[providerId];
        return (known ? of(known) : this.doctors.getDoctor(providerId)).pipe(
          // A guest who comes to an account would get a second answer.
          take(1),
          map((provider) =>
            MedicalMessageActions.providerForActivationSelected({ provider, originCompose: false }),
          ),
          mapErrorToFailure(MedicalMessageActions.loadProviderFailed),
          filter(() => this.router.url === url),
        );
      }),
    ),
  );

  readonly openProvider$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalMessageActions.providerForActivationSelected),
      map(({ provider }) => {
        const providerId = provider.organization.id;
        const path = isMedicalMessageActive(provider) ? [COMPOSE_PAGE] : [ACTIVATION_PAGE, providerId];
        // The way back from the message must not lead to a page that opens the message again.
        const replaceUrl = this.router.url.startsWith(ACTIVATION_PAGE);
        return { path, extras: { replaceUrl, state: { providerId } } };
      }),
      filter(({ path }) => !this.isAt(...path)),
      map((target) => go(target)),
    ),
  );

  readonly openAttachment$ = createEffect(() =>
    this.actions$.pipe(
      ofType(MedicalMessageActions.openAttachmentClicked),
      map(({ attachment: { id, type } }) =>
        type === ReceivedAttachmentType.ASSESSMENT
          ? DossierActions.dossierItemClicked({
              item: { id, type: DossierItemType.ASSESSMENT },
              route: { path: ['/symptomchecker/result', id] },
            })
          : DossierActions.medicalDocumentItemClicked({ document: { id } }),
      ),
    ),
  );

  /**
   * Who has gone on would believe that the practice has the message, or write it once more. By now they may be writing to
   * another one: that one has nothing yet.
   */
  private tell(failure: Failure | false, practice: string | undefined): Action {
    const { messageSentTitle, sendingFailedDescription, sendingUnclear } = this.texts().medicalMessage;
    if (!failure) return notifySuccess({ message: withSubject(practice, messageSentTitle) });
    const reason = failure === 'noAnswer' ? sendingUnclear : sendingFailedDescription;
    return notifyError({ message: withSubject(practice, reason) });
  }

  private isAt(...path: string[]): boolean {
    return this.router.url === this.router.serializeUrl(this.router.createUrlTree(path));
  }
}
