import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import type { CommonAppointment } from '@vylo/booking/public/common-appointment';
import { isVaccination } from '@vylo/booking/public/health-service-type';
import { injectPageAppointment } from '@vylo/booking/public/page-appointment';
import { AppointmentCardLargeComponent } from '@vylo/booking/widgets/appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from '@vylo/booking/widgets/appointment-user-profile-card.component';
import { BookedAppointmentComponent } from '@vylo/booking/widgets/booked-appointment.component';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectResumed } from '@vylo/core/device/resumed';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { type PharmacyAppointment, canModifyAppointment } from '../public/pharmacy-appointment';
import { PharmacyAppointmentActions } from '../public/pharmacy-appointment.actions';
import {
  selectAppointmentRequestState,
  selectIsAppointmentDirty,
  selectModifiedComment,
  selectModifiedTimeSlot,
} from '../public/pharmacy-appointment.store';
import { getServiceLabel } from '../public/pharmacy-search-form';

const MAX_LENGTH = 500;

/** An appointment at a pharmacy, and the ways to move or cancel it. */
@Component({
  selector: 'vylo-pharmacy-appointment-detail',
  imports: [
    AppointmentCardLargeComponent,
    AppointmentUserProfileCardComponent,
    BlockBackDirective,
    BookedAppointmentComponent,
    ButtonComponent,
    CardComponent,
    IonContent,
    IonFooter,
    NgTemplateOutlet,
    NoticeComponent,
    PageToolbarComponent,
    ProvidedByComponent,
    ReactiveFormsModule,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-appointment-detail.page.html',
})
export class PharmacyAppointmentDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isVaccination = isVaccination;
  protected readonly maxLength = MAX_LENGTH;

  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly page = injectPageAppointment(
    selectAppointmentRequestState,
    PharmacyAppointmentActions.detailPageLoaded,
    PharmacyAppointmentActions.detailPageResumed,
  );
  /** As it is booked: a new time may have been chosen for it. */
  protected readonly appointment = this.page.appointment;
  protected readonly title = computed(() => {
    const service = this.appointment()?.service;
    const known = service && getServiceLabel(service, this.texts());
    return known || this.texts().genericAppointment.detail.title;
  });

  /** Meanwhile the day before may have begun. */
  private readonly resumed = injectResumed();
  protected readonly canModify = computed(() => {
    this.resumed();
    const appointment = this.appointment();
    return appointment !== undefined && canModifyAppointment(appointment);
  });
  protected readonly notice = computed(() => {
    const { common, pharmacy } = this.texts();
    const { cancelInfo } = pharmacy.appointment;
    return showTimeZoneWarning()
      ? `${common.appointments.appointmentsInSwissTime}<br><br>${cancelInfo}`
      : cancelInfo;
  });

  protected readonly newTime = this.store.selectSignal(selectModifiedTimeSlot);
  private readonly newComment = this.store.selectSignal(selectModifiedComment);
  protected readonly comment = new FormControl('', {
    nonNullable: true,
    validators: Validators.maxLength(MAX_LENGTH),
  });
  protected readonly isDirty = this.store.selectSignal(selectIsAppointmentDirty);
  protected readonly isSending = computed(() => this.page.request().loading);
  /** Those on their way to the pharmacy need no question: whoever leaves is told what became of them. */
  protected readonly hasUnsavedChanges = computed(() => this.isDirty() && !this.isSending());

  constructor() {
    effect(() => {
      const comment = this.newComment() ?? this.appointment()?.comment ?? '';
      if (comment !== this.comment.value) this.comment.setValue(comment, { emitEvent: false });
    });
    this.comment.valueChanges
      .pipe(takeUntilDestroyed())
      .subscribe((comment) =>
        this.store.dispatch(PharmacyAppointmentActions.modifyAppointmentComment({ comment })),
      );
  }

  readonly ionViewWillEnter = this.page.load;

  /** Without its end: that of a new time is not known yet. */
  protected toCard({ id, startDateTime, address }: PharmacyAppointment): CommonAppointment {
    return {
      id,
      type: 'PHARMACY_APPOINTMENT',
      startDatetime: this.newTime() ?? startDateTime,
      endDatetime: null,
      address,
      phone: null,
      payload: null,
    };
  }

  protected changeTime(): void {
    this.store.dispatch(go({ path: ['/pharmacy-appointment/select-timeslot', this.page.appointmentId] }));
  }

  protected save(): void {
    // The second of two quick taps: it comes before the button is disabled.
    if (this.isSending()) return;
    this.store.dispatch(
      PharmacyAppointmentActions.modifyAppointmentClicked({
        appointmentId: this.page.appointmentId,
        startDateTime: this.newTime(),
        comment: this.comment.value.trim() || null,
      }),
    );
  }

  protected cancel(): void {
    const { appointmentId } = this.page;
    this.store.dispatch(PharmacyAppointmentActions.cancelAppointmentClicked({ appointmentId }));
  }

  protected askToDiscard(): void {
    this.store.dispatch(PharmacyAppointmentActions.backButtonWithoutSavingClicked());
  }

  protected withdrawChanges(): void {
    this.store.dispatch(PharmacyAppointmentActions.changesWithdrawn());
  }
}
