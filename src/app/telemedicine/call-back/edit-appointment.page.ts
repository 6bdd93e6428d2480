import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  computed,
  inject,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectPageAppointment } from '@vylo/booking/public/page-appointment';
import { AppointmentInShortComponent } from '@vylo/booking/widgets/appointment-in-short.component';
import { BookedAppointmentComponent } from '@vylo/booking/widgets/booked-appointment.component';
import { whenReturned } from '@vylo/core/device/resumed';
import { back, notifyError } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectPhoneNumber } from '@vylo/profile/public/profile.selectors';
import { personOf } from '@vylo/profile/public/person';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { isPast } from 'date-fns/isPast';
import { type CallbackSlot, canModifyCallback, isSameSlot } from '../public/callback-slot';
import { TelemedicineActions } from '../public/telemedicine.actions';
import {
  selectAppointment,
  selectAppointmentsSlots,
  selectEditAppointmentResponse,
} from '../public/telemedicine.store';
import type { CallbackBookingStep } from './callback-booking-step';
import { CallbackSummaryComponent } from './callback-summary.component';
import { CallbackTimeframesComponent } from './callback-timeframes.component';
import { MissingNumberComponent } from '../widgets/missing-number.component';
import { hasOldNumber } from './old-number';
import { showFromStart } from './show-from-start';

/** Moves a call-back to another window of time. */
@Component({
  selector: 'vylo-edit-appointment',
  imports: [
    AppointmentInShortComponent,
    BlockBackDirective,
    BookedAppointmentComponent,
    ButtonComponent,
    CallbackSummaryComponent,
    CallbackTimeframesComponent,
    IonContent,
    IonFooter,
    MissingNumberComponent,
    NoticeComponent,
    PageResultContentComponent,
    PageToolbarComponent,
    ProvidedByComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './edit-appointment.page.html',
})
export class EditAppointmentPage implements ViewWillEnter {
  private readonly store = inject(Store);

  private readonly content = viewChild.required(IonContent);

  protected readonly texts = injectTexts();
  protected readonly phoneNumber = this.store.selectSignal(selectPhoneNumber);
  protected readonly offered = this.store.selectSignal(selectAppointmentsSlots);
  protected readonly outcome = this.store.selectSignal(selectEditAppointmentResponse);
  protected readonly page = injectPageAppointment(
    selectAppointment,
    TelemedicineActions.editAppointmentPageEntered,
    TelemedicineActions.appointmentPageResumed,
  );
  protected readonly appointment = this.page.appointment;
  protected readonly patient = computed(() => personOf(this.appointment()?.assistanceCaseThirdPerson));
  protected readonly canModify = computed(() =>
    canModifyCallback(this.appointment()?.estimatedTimeFrameStart ?? ''),
  );
  /** Until it is no longer free. */
  protected readonly chosen = linkedSignal<CallbackSlot[] | undefined, CallbackSlot | undefined>({
    source: () => this.offered().data?.flatMap(({ slots }) => slots),
    computation: (slots, previous) =>
      slots ? slots.find((slot) => isSameSlot(slot, previous?.value)) : previous?.value,
  });
  private readonly booked = computed((): CallbackSlot | undefined => {
    const appointment = this.appointment();
    return (
      appointment && { start: appointment.estimatedTimeFrameStart, end: appointment.estimatedTimeFrameEnd }
    );
  });
  protected readonly shown = computed(() => this.chosen() ?? this.booked());
  /** Nothing changes with the booked one, unless it goes to an old number. */
  protected readonly newSlot = computed(() => {
    const appointment = this.appointment();
    const isToOldNumber = appointment && hasOldNumber(appointment, this.phoneNumber());
    return this.chosen() ?? (isToOldNumber ? this.booked() : undefined);
  });

  protected readonly openStep = signal<Exclude<CallbackBookingStep, 'SENT'>>('TIME_SLOTS');
  protected readonly step = computed((): CallbackBookingStep => {
    const { success, error } = this.outcome();
    return success || error ? 'SENT' : this.openStep();
  });
  /** The call may come at the new time all the same. */
  protected readonly isUnclear = computed(() => this.outcome().error === 'noAnswer');
  protected readonly result = computed(() => {
    const { common, telemedicine } = this.texts();
    const { modified, modifiedLead, modifyFailed, modifyFailedLead, modifyUnclear } =
      telemedicine.appointments;
    if (this.outcome().success) {
      return { title: modified, lead: `${modifiedLead} ${common.appointments.changeInCalendar}` };
    }
    return this.isUnclear()
      ? { title: common.error.noAnswer, lead: modifyUnclear }
      : { title: modifyFailed, lead: modifyFailedLead };
  });

  constructor() {
    showFromStart(this.step, this.content);
    whenReturned(() => {
      // After a night in the background "today" is yesterday.
      if (this.step() === 'TIME_SLOTS') this.store.dispatch(TelemedicineActions.timeSlotsResumed());
    });
    inject(DestroyRef).onDestroy(() => this.store.dispatch(TelemedicineActions.resetEditAppointment()));
  }

  ionViewWillEnter(): void {
    this.startOver();
  }

  protected reloadAppointmentSlots(): void {
    this.store.dispatch(TelemedicineActions.getCallbackAppointments());
  }

  protected save(): void {
    const appointment = this.appointment();
    const slot = this.newSlot();
    const phoneNumber = this.phoneNumber();
    if (!appointment || !slot || !phoneNumber) return;
    // The page may have been open since yesterday.
    if (isPast(slot.end)) {
      this.store.dispatch(notifyError({ message: this.texts().common.appointments.slotGone }));
      return this.startOver();
    }
    // The server keeps what is left out.
    const {
      id,
      transmitDataKuravo,
      assessmentTokenId,
      language,
      userCallType,
      commentary,
      consentThirdParty,
    } = appointment;
    const appointmentData = {
      id,
      transmitDataKuravo,
      assessmentTokenId,
      language,
      userCallType,
      commentary,
      consentThirdParty,
      phoneNumber,
      estimatedTimeFrameStart: slot.start,
      estimatedTimeFrameEnd: slot.end,
    };
    this.store.dispatch(TelemedicineActions.editAppointment({ appointmentData }));
  }

  protected goBack(): void {
    if (this.outcome().loading) return;
    if (this.step() === 'SENT') this.store.dispatch(TelemedicineActions.resetEditAppointment());
    else if (this.step() === 'ADDITIONAL_DATA') this.openStep.set('TIME_SLOTS');
    else this.store.dispatch(back());
  }

  protected abort(): void {
    if (this.step() !== 'SENT') this.store.dispatch(TelemedicineActions.bookingAborted());
  }

  private startOver(): void {
    this.chosen.set(undefined);
    this.openStep.set('TIME_SLOTS');
    this.page.load();
  }
}
