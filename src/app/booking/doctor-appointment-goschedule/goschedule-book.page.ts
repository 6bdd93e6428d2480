import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { Language } from '@vylo/core/texts/language';
import { GONE } from '@vylo/core/request/gone';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectSelected } from '@vylo/doctors/public/doctor-item.store';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { FormatPhonePipe } from '@vylo/ui/cards/format-phone.pipe';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { mapDoctorGoscheduleToCommonAppointment } from '../public/appointment-mappers';
import type { GoscheduleBookFormValues } from '../public/goschedule-appointment';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';
import {
  selectAppointmentResponse,
  selectBookFormValues,
  selectTreatmentById,
  selectTreatments,
} from '../public/goschedule-appointment.store';
import { AppointmentCardLargeComponent } from '../widgets/appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from '../widgets/appointment-user-profile-card.component';

const MAX_LENGTH = 500;

/** For whom the appointment is and why, and the consent to book it. */
@Component({
  selector: 'vylo-doctor-appoinment-goschedule-book',
  imports: [
    AppointmentCardLargeComponent,
    AppointmentUserProfileCardComponent,
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    DateComponent,
    FormatPhonePipe,
    InputComponent,
    LegalAgreementComponent,
    LoadingContainerComponent,
    NoticeComponent,
    PageFrameComponent,
    ProvidedByComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './goschedule-book.page.html',
})
export class GoscheduleBookPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly address = inject(ActivatedRoute).snapshot.paramMap;
  private readonly wanted = {
    doctorId: this.address.get('doctorId') ?? '',
    treatmentId: this.address.get('treatmentId') ?? '',
    timeslot: this.address.get('timeslot') ?? '',
  };
  private readonly doctor = injectPageDoctor().doctor;
  private readonly doctorRequest = this.store.selectSignal(selectSelected);
  private readonly treatment = this.store.selectSignal(selectTreatmentById(this.wanted.treatmentId));
  private readonly treatments = this.store.selectSignal(selectTreatments);
  private readonly booking = this.store.selectSignal(selectAppointmentResponse);

  protected readonly texts = injectTexts();
  protected readonly maxLength = MAX_LENGTH;
  protected readonly showTimeZoneWarning = showTimeZoneWarning();
  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly isSending = computed(() => this.booking().loading);

  protected readonly appointment = computed(() => {
    const doctor = this.doctor();
    const treatment = this.treatment();
    if (!doctor || !treatment) return undefined;
    return mapDoctorGoscheduleToCommonAppointment(doctor, treatment, this.wanted.timeslot);
  });
  /** A treatment that is not in the list can't be booked either. */
  protected readonly request = computed(() => {
    if (this.appointment()) return undefined;
    const { error, loading } = this.doctorRequest();
    const treatments = this.treatments();
    if (loading || treatments.loading) return { loading: true, error: undefined };
    return { loading: false, error: error ?? treatments.error ?? (treatments.success && GONE) };
  });

  protected readonly form = inject(NonNullableFormBuilder).group({
    appointmentForThirdPerson: [false],
    firstName: ['', [Validators.required, ...FormValidators.name]],
    lastName: ['', [Validators.required, ...FormValidators.name]],
    birthdate: ['', [Validators.required, ...FormValidators.validBirthdate]],
    comment: ['', [Validators.required, Validators.maxLength(MAX_LENGTH), FormValidators.whitespace]],
    goschedulePatient: [null as GoscheduleBookFormValues['goschedulePatient'], Validators.required],
  });
  protected readonly value = toSignal(this.form.valueChanges, { initialValue: this.form.value });
  protected readonly hasAgreed = signal(false);
  protected readonly hasAgreedToBookingTerms = signal(false);
  protected readonly canBook = computed(
    () =>
      Boolean(this.value()) &&
      this.form.valid &&
      this.hasAgreed() &&
      this.hasAgreedToBookingTerms() &&
      // The result is about to take the place of this page.
      !this.booking().success,
  );

  protected readonly holders = computed(() => {
    const { forMe, forOtherPerson } = this.texts().common.appointments.booking;
    return [
      { label: forMe, value: false },
      { label: forOtherPerson, value: true },
    ];
  });
  protected readonly answers = computed(() => {
    const { yes, no } = this.texts().common.actions;
    return [
      { label: yes, value: 'true' },
      { label: no, value: 'false' },
    ];
  });

  constructor() {
    const { appointmentForThirdPerson } = this.form.controls;
    appointmentForThirdPerson.valueChanges
      .pipe(takeUntilDestroyed())
      .subscribe((isForSomeoneElse) => this.askForPerson(isForSomeoneElse));
    this.askForPerson(false);
    // Typed before the user went back to choose another time.
    this.form.patchValue(this.store.selectSignal(selectBookFormValues)() ?? {});
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => {
      const bookFormValues = this.form.getRawValue();
      this.store.dispatch(GoscheduleAppointmentActions.bookFormValuesUpdated({ bookFormValues }));
    });
  }

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(GoscheduleAppointmentActions.bookPageEntered(this.wanted));
  }

  protected book(): void {
    if (!this.appointment() || !this.canBook() || this.isSending()) return;
    const { doctorId, treatmentId, timeslot } = this.wanted;
    const { appointmentForThirdPerson, firstName, lastName, birthdate, comment, goschedulePatient } =
      this.form.getRawValue();
    const person = appointmentForThirdPerson
      ? { firstName, lastName, birthdate }
      : { firstName: null, lastName: null, birthdate: null };
    this.store.dispatch(
      GoscheduleAppointmentActions.bookAppointmentClicked({
        params: {
          id: null,
          language: this.profile()?.language ?? Language.EN,
          doctorId,
          startDateTime: timeslot,
          treatmentId,
          ...person,
          description: comment,
          existingClient: goschedulePatient === 'true' ? 'true' : 'false',
        },
      }),
    );
  }

  protected abort(): void {
    this.store.dispatch(GoscheduleAppointmentActions.bookAppointmentAborted());
  }

  /** The rules of fields that are off don't count. */
  private askForPerson(isForSomeoneElse: boolean): void {
    const { firstName, lastName, birthdate } = this.form.controls;
    for (const control of [firstName, lastName, birthdate]) {
      if (isForSomeoneElse) control.enable({ emitEvent: false });
      else control.disable({ emitEvent: false });
    }
  }
}
