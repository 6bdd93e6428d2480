import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import {
  mapGoscheduleAppointmentToCommonAppointment,
  mapGoscheduleAppointmentToUserProfile,
} from '../public/appointment-mappers';
import { type GoscheduleAppointment, canCancelGoscheduleAppointment } from '../public/goschedule-appointment';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';
import { selectAppointment } from '../public/goschedule-appointment.store';
import { AppointmentCardLargeComponent } from '../widgets/appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from '../widgets/appointment-user-profile-card.component';

/** An appointment that was booked with goSchedule, and the way out of it. */
@Component({
  selector: 'vylo-doctor-appointment-goschedule-detail',
  imports: [
    AppointmentCardLargeComponent,
    AppointmentUserProfileCardComponent,
    ButtonComponent,
    CardComponent,
    IonContent,
    IonFooter,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    NoticeComponent,
    PageToolbarComponent,
    ProvidedByComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './goschedule-detail.page.html',
  styles: `
    .comment {
      overflow-wrap: anywhere;
      white-space: pre-line;
    }
  `,
})
export class GoscheduleDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly appointmentId = inject(ActivatedRoute).snapshot.paramMap.get('appointmentId') ?? '';

  protected readonly texts = injectTexts();
  protected readonly toCard = mapGoscheduleAppointmentToCommonAppointment;
  protected readonly toPatient = mapGoscheduleAppointmentToUserProfile;

  protected readonly request = this.store.selectSignal(selectAppointment);
  /** Only this page's own: another one may have been opened above it. */
  protected readonly appointment = computed(() => {
    const { data } = this.request();
    return data?.id === this.appointmentId ? data : undefined;
  });
  protected readonly isGone = computed(() => this.request().success && !this.request().data);
  protected readonly canCancel = computed(() => {
    const appointment = this.appointment();
    return appointment !== undefined && canCancelGoscheduleAppointment(appointment, new Date());
  });
  protected readonly notice = computed(() => {
    const { common, doctor } = this.texts();
    const { cancellationNotice } = doctor.appointment.goschedule.detail;
    return showTimeZoneWarning()
      ? `${common.appointments.appointmentsInSwissTime}<br><br>${cancellationNotice}`
      : cancellationNotice;
  });

  ionViewWillEnter(): void {
    const { appointmentId } = this;
    this.store.dispatch(GoscheduleAppointmentActions.appointmentDetailPageEntered({ appointmentId }));
  }

  protected retry(): void {
    const { appointmentId } = this;
    this.store.dispatch(GoscheduleAppointmentActions.loadAppointmentDetailRetryClicked({ appointmentId }));
  }

  protected cancel(appointment: GoscheduleAppointment): void {
    this.store.dispatch(GoscheduleAppointmentActions.cancelDoctorAppointmentClicked({ appointment }));
  }
}
