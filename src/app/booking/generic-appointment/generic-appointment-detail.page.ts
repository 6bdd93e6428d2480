import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { personOf } from '@vylo/profile/public/person';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { BookedAppointmentComponent } from '../widgets/booked-appointment.component';
import { injectPageAppointment } from '../public/page-appointment';
import { consultationChip } from '../consultation-chip';
import {
  mapGenericAppointmentToCommonAppointment,
  mapGenericAppointmentToUserProfile,
} from '../public/appointment-mappers';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { selectLoading } from '../public/flow-engine.store';
import { type GenericAppointment, canCancelAppointment } from '../public/generic-appointment';
import { GenericAppointmentActions } from '../public/generic-appointment.actions';
import { selectAppointment } from '../public/generic-appointment.store';
import { getGenericBookingConfig } from '../public/generic-booking-registry';
import { AppointmentCardLargeComponent } from '../widgets/appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from '../widgets/appointment-user-profile-card.component';

/** An appointment that was booked step by step: when and where it is, the way in by video, and the way out. */
@Component({
  selector: 'vylo-generic-appointment-detail',
  imports: [
    AppointmentCardLargeComponent,
    AppointmentUserProfileCardComponent,
    BookedAppointmentComponent,
    ButtonComponent,
    CardComponent,
    NoticeComponent,
    PageFrameComponent,
    ProvidedByComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './generic-appointment-detail.page.html',
})
export class GenericAppointmentDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly personOf = personOf;
  protected readonly escapeHtml = escapeHtml;
  protected readonly toCard = mapGenericAppointmentToCommonAppointment;
  protected readonly toPatient = mapGenericAppointmentToUserProfile;

  protected readonly page = injectPageAppointment(
    selectAppointment,
    GenericAppointmentActions.appointmentDetailPageEntered,
    GenericAppointmentActions.appointmentDetailPageResumed,
    GenericAppointmentActions.loadAppointmentDetailRetryClicked,
  );
  protected readonly request = this.page.request;
  protected readonly appointment = this.page.appointment;
  protected readonly canCancel = computed(() => {
    const appointment = this.appointment();
    return appointment !== undefined && canCancelAppointment(appointment, new Date());
  });

  /** undefined: the appointment can't be moved. */
  protected readonly updateFlow = computed(() => {
    const { appointmentType, hasUpdateFlow } = this.appointment() ?? {};
    return hasUpdateFlow && this.canCancel()
      ? getGenericBookingConfig(appointmentType)?.updateFlow
      : undefined;
  });
  protected readonly isStartingFlow = this.store.selectSignal(selectLoading);

  protected readonly chip = computed(() => consultationChip(this.appointment(), this.texts()));
  protected readonly notice = computed(() => {
    const { common, genericAppointment } = this.texts();
    const { cancelInTime, cancellationNotice } = genericAppointment.detail;
    const hours = this.appointment()?.cancellationDeadlineInHours;
    return [
      showTimeZoneWarning() && common.appointments.appointmentsInSwissTime,
      hours && fillPlaceholders(cancelInTime, { hours }),
      cancellationNotice,
    ]
      .filter(Boolean)
      .join('<br><br>');
  });

  readonly ionViewWillEnter = this.page.load;

  protected changeTime(moved: GenericAppointment): void {
    const flowType = this.updateFlow();
    if (!flowType) return;
    const data = { appointmentId: moved.id };
    const initialRoute = `/generic-appointment/detail/${moved.id}`;
    this.store.dispatch(FlowEngineActions.flowStarted({ flowType, data, initialRoute, moved }));
  }

  protected join(url: string): void {
    this.store.dispatch(inAppBrowserOpen({ url, obfuscateUrl: true }));
  }

  protected cancel(appointment: GenericAppointment): void {
    this.store.dispatch(GenericAppointmentActions.cancelAppointmentClicked({ appointment }));
  }
}
