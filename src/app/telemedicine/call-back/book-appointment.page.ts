import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute, Router } from '@angular/router';
import type { ViewDidLeave, ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { AppointmentInShortComponent } from '@vylo/booking/widgets/appointment-in-short.component';
import { PLATFORM } from '@vylo/core/device/platform';
import { whenReturned } from '@vylo/core/device/resumed';
import { back, go, notifyError } from '@vylo/core/store/core.actions';
import { fillPlaceholders, phoneInText } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectTelmedAmountLimitReached } from '@vylo/dossier/public/dossier.selectors';
import type { LeaveCheck } from '@vylo/identity/public/unsaved-changes.guard';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { selectVaccinationConsultationState } from '@vylo/prevention/public/vaccination-consultation.store';
import { selectLanguage, selectPerson, selectPhoneNumber } from '@vylo/profile/public/profile.selectors';
import { assessedPerson, nameUnlessUser, personOf } from '@vylo/profile/public/person';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { AppointmentHolderComponent } from '@vylo/ui/choices/appointment-holder/appointment-holder.component';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { isPast } from 'date-fns/isPast';
import { type CallbackSlot, isSameSlot } from '../public/callback-slot';
import { TelemedicineActions } from '../public/telemedicine.actions';
import {
  selectAppointmentsSlots,
  selectDraft,
  selectSendAppointmentResponse,
  selectSendDocumentErrors,
} from '../public/telemedicine.store';
import { aboutThirdPerson, aboutVaccination } from './appointment-details';
import { keepCallDraft } from './call-draft';
import { injectCallSubject } from './call-subject';
import type { CallbackBookingStep } from './callback-booking-step';
import { CallbackSummaryComponent } from './callback-summary.component';
import { CallbackTimeframesComponent } from './callback-timeframes.component';
import { ConsultationDocumentsComponent } from './consultation-documents.component';
import { MissingNumberComponent } from '../widgets/missing-number.component';
import { isForVaccination } from './consultation.guard';
import { showFromStart } from './show-from-start';

const MAX_LENGTH = 1000;

/** Books a call from the telemedicine centre: when, about whom and what, and what came of it. */
@Component({
  selector: 'vylo-book-appointment',
  imports: [
    AppointmentInShortComponent,
    AppointmentHolderComponent,
    BlockBackDirective,
    ButtonComponent,
    CallbackSummaryComponent,
    CallbackTimeframesComponent,
    CardComponent,
    ConsultationDocumentsComponent,
    IonContent,
    IonFooter,
    LegalAgreementComponent,
    MissingNumberComponent,
    NoticeComponent,
    PageResultContentComponent,
    PageToolbarComponent,
    ProvidedByComponent,
    ReactiveFormsModule,
    TextareaComponent,
    ToggleComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './book-appointment.page.html',
})
export class BookAppointmentPage implements LeaveCheck, ViewWillEnter, ViewDidLeave {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  /** The page stays the same when it is opened again for something else. */
  private readonly query = toSignal(this.route.queryParamMap, {
    initialValue: this.route.snapshot.queryParamMap,
  });
  private readonly language = this.store.selectSignal(selectLanguage);
  private readonly user = this.store.selectSignal(selectPerson);

  private readonly content = viewChild.required(IonContent);

  protected readonly texts = injectTexts();
  protected readonly isAndroid = inject(PLATFORM) === 'android';
  protected readonly textAreaMaxLength = MAX_LENGTH;
  protected readonly phoneNumber = this.store.selectSignal(selectPhoneNumber);
  protected readonly offered = this.store.selectSignal(selectAppointmentsSlots);
  protected readonly outcome = this.store.selectSignal(selectSendAppointmentResponse);
  protected readonly isLimitReached = this.store.selectSignal(selectTelmedAmountLimitReached);
  private readonly lostDocuments = this.store.selectSignal(selectSendDocumentErrors);
  protected readonly consultation = this.store.selectSignal(selectVaccinationConsultationState);

  protected readonly isForVaccination = computed(() => isForVaccination(this.query()));
  /** The user has said it before, on other pages. */
  protected readonly patient = computed(() =>
    this.isForVaccination() ? aboutThirdPerson(this.consultation().appointmentHolder) : undefined,
  );
  protected readonly title = computed(() =>
    this.isForVaccination()
      ? this.texts().vaccination.consultation.title
      : this.texts().wallet.appointments.telemedicine,
  );

  protected readonly subject = injectCallSubject(this.query);
  protected readonly draft = this.store.selectSignal(selectDraft);
  protected readonly offeredAssessment = computed(() => {
    const assessment = this.subject.assessment();
    if (!assessment || this.query().get('source') !== '/symptomchecker') return undefined;
    const patient = assessedPerson(assessment, this.texts().common.form.label.for);
    return { symptomName: assessment.symptomName, patient };
  });
  protected readonly sendAssessment = linkedSignal({
    source: this.subject.assessmentId,
    computation: () => false,
  });
  protected readonly termsAndConditionsChecked = linkedSignal({
    source: this.subject.assessmentId,
    computation: () => false,
  });
  protected readonly form = inject(NonNullableFormBuilder).group({
    additionalComment: ['', Validators.maxLength(MAX_LENGTH)],
    appointmentHolder: this.subject.holder,
  });

  /** The first one that is free, until the user chooses. */
  protected readonly selectedTimeFrame = linkedSignal<CallbackSlot[] | undefined, CallbackSlot | undefined>({
    source: () => this.offered().data?.flatMap(({ slots }) => slots),
    computation: (slots, previous) =>
      slots ? (slots.find((slot) => isSameSlot(slot, previous?.value)) ?? slots[0]) : previous?.value,
  });
  protected readonly openStep = signal<Exclude<CallbackBookingStep, 'SENT'>>('TIME_SLOTS');
  protected readonly step = computed((): CallbackBookingStep => {
    const { success, error } = this.outcome();
    return success || error ? 'SENT' : this.openStep();
  });
  /** Who has left meanwhile, and is back at the beginning, may go again. */
  protected readonly isSending = computed(() => this.outcome().loading && this.step() === 'ADDITIONAL_DATA');
  protected readonly bookedSlot = computed((): CallbackSlot | undefined => {
    const { data } = this.outcome();
    return data && { start: data.estimatedTimeFrameStart, end: data.estimatedTimeFrameEnd };
  });
  protected readonly bookedFor = computed(() => personOf(this.outcome().data?.assistanceCaseThirdPerson));
  private readonly successText = computed(() => {
    const { createdLead, documentError, weCall } = this.texts().telemedicine.appointments;
    const phone = phoneInText(this.outcome().data?.phoneNumber ?? '');
    return [
      `<strong>${fillPlaceholders(weCall, { phone })}</strong>`,
      this.lostDocuments().length > 0 && documentError,
      createdLead,
    ]
      .filter(Boolean)
      .join('<br>');
  });
  /** The call may come all the same. */
  protected readonly isUnclear = computed(() => this.outcome().error === 'noAnswer');
  protected readonly result = computed(() => {
    const { appointments } = this.texts().telemedicine;
    if (this.outcome().success) return { title: appointments.created, text: this.successText() };
    return this.isUnclear()
      ? { title: this.texts().common.error.noAnswer, text: appointments.creationUnclear }
      : { title: appointments.creationFailed, text: appointments.creationFailedLead };
  });

  constructor() {
    showFromStart(this.step, this.content);
    whenReturned(() => {
      // After a night in the background "today" is yesterday.
      if (this.step() === 'TIME_SLOTS') this.store.dispatch(TelemedicineActions.timeSlotsResumed());
    });
    effect(() => {
      this.subject.assessmentId();
      const written = untracked(this.subject.ownDraft)?.additionalComment;
      this.form.controls.additionalComment.reset(written ?? '');
    });
    keepCallDraft(this.form, this.subject.assessmentId);
    const reset = () => this.store.dispatch(TelemedicineActions.resetSendAppointment());
    // An answer may have come after the last page was gone.
    reset();
    inject(DestroyRef).onDestroy(reset);
  }

  ionViewWillEnter(): void {
    const assessmentId = this.subject.assessmentId();
    if (assessmentId && !this.subject.assessment())
      this.store.dispatch(SymptomcheckerActions.getAssessmentDetail({ assessmentId }));
    // Who comes back to the details keeps the window that they show.
    if (this.openStep() === 'TIME_SLOTS') this.reloadAppointmentSlots();
  }

  /** The browser's way back leads one step back, too: what was written stays. */
  vyloCanLeave(): boolean {
    const isBrowserBack = this.router.currentNavigation()?.trigger === 'popstate';
    if (!isBrowserBack || this.step() !== 'ADDITIONAL_DATA' || this.isSending()) return true;
    this.goBack();
    return false;
  }

  ionViewDidLeave(): void {
    if (this.step() === 'SENT') this.startOver();
  }

  protected reloadAppointmentSlots(): void {
    this.store.dispatch(TelemedicineActions.getCallbackAppointments());
  }

  protected send(): void {
    const slot = this.selectedTimeFrame();
    const phoneNumber = this.phoneNumber();
    if (!slot || !phoneNumber || this.outcome().loading) return;
    // The page may have been open since yesterday.
    if (isPast(slot.end)) {
      this.store.dispatch(notifyError({ message: this.texts().common.appointments.slotGone }));
      return this.startOver();
    }
    const { appointmentHolder, additionalComment } = this.form.getRawValue();
    const assessment = this.subject.assessmentToSend();
    const consultation = this.isForVaccination() ? this.consultation() : undefined;
    this.store.dispatch(
      TelemedicineActions.sendAppointment({
        appointmentData: {
          estimatedTimeFrameStart: slot.start,
          estimatedTimeFrameEnd: slot.end,
          transmitDataKuravo: this.sendAssessment() && Boolean(assessment),
          assessmentTokenId: assessment?.token ?? null,
          language: (this.language() ?? '').toUpperCase(),
          userCallType: 'Telefon',
          phoneNumber,
          commentary: consultation ? '' : additionalComment,
          consentThirdParty: this.termsAndConditionsChecked(),
          ...aboutThirdPerson(consultation?.appointmentHolder ?? appointmentHolder),
          ...(consultation && aboutVaccination(consultation)),
        },
      }),
    );
  }

  protected addToCalendar(): void {
    const slot = this.bookedSlot();
    if (!slot) return;
    const { telemedicineAppointment } = this.texts().telemedicine.book.addCalendar;
    this.store.dispatch(
      TelemedicineActions.createCalendarEvent({
        title: [telemedicineAppointment, nameUnlessUser(this.bookedFor(), this.user())]
          .filter(Boolean)
          .join(', '),
        startDate: new Date(slot.start),
        endDate: new Date(slot.end),
        filePrefix: 'telemedicine',
      }),
    );
  }

  protected goBack(): void {
    const assessmentId = this.subject.assessmentId();
    if (this.isSending()) return;
    if (this.step() === 'SENT') this.startOver();
    else if (this.step() === 'ADDITIONAL_DATA') this.openStep.set('TIME_SLOTS');
    else this.store.dispatch(assessmentId ? go({ path: ['/symptomchecker/result', assessmentId] }) : back());
  }

  protected abort(): void {
    if (this.step() !== 'SENT') this.store.dispatch(TelemedicineActions.bookingAborted());
  }

  /** What could not be sent is still there; what was sent is not there to be sent again. */
  private startOver(): void {
    if (this.outcome().success) {
      this.form.reset({ appointmentHolder: this.subject.suggested() });
      this.sendAssessment.set(false);
      this.termsAndConditionsChecked.set(false);
    }
    this.store.dispatch(TelemedicineActions.resetSendAppointment());
    this.openStep.set('TIME_SLOTS');
    this.reloadAppointmentSlots();
  }
}
