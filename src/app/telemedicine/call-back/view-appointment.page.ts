import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectPageAppointment } from '@vylo/booking/public/page-appointment';
import { BookedAppointmentComponent } from '@vylo/booking/widgets/booked-appointment.component';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance, selectPhoneNumber } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { canModifyCallback } from '../public/callback-slot';
import { telemedicineNumber } from '../public/telemedicine-number';
import { TelemedicineActions } from '../public/telemedicine.actions';
import { selectAppointment } from '../public/telemedicine.store';
import { CallbackSummaryComponent } from './callback-summary.component';
import { hasOldNumber } from './old-number';

/** A call-back that is booked: when it comes, and the ways to move or cancel it. */
@Component({
  selector: 'vylo-view-appointment',
  imports: [
    BookedAppointmentComponent,
    ButtonComponent,
    CallbackSummaryComponent,
    NoticeComponent,
    PageFrameComponent,
    PhoneActionLinkComponent,
    ProvidedByComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './view-appointment.page.html',
})
export class ViewAppointmentPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly phoneNumber = this.store.selectSignal(selectPhoneNumber);

  protected readonly texts = injectTexts();
  protected readonly page = injectPageAppointment(
    selectAppointment,
    TelemedicineActions.viewAppointmentPageEntered,
    TelemedicineActions.appointmentPageResumed,
  );
  protected readonly appointment = this.page.appointment;
  protected readonly canModify = computed(() =>
    canModifyCallback(this.appointment()?.estimatedTimeFrameStart ?? ''),
  );
  /** One that is over needs no explanation. */
  protected readonly isTooLate = computed(
    () => !this.canModify() && new Date(this.appointment()?.estimatedTimeFrameEnd ?? '') > new Date(),
  );

  protected readonly hasOldNumber = computed(() => {
    const appointment = this.appointment();
    return Boolean(appointment && hasOldNumber(appointment, this.phoneNumber()));
  });
  protected readonly oldNumberText = computed(() => {
    const { info, move, call } = this.texts().telemedicine.oldNumber;
    return `${info} ${this.canModify() ? move : call}`;
  });
  protected readonly telemedicine = computed(() => telemedicineNumber(this.insurance()));

  readonly ionViewWillEnter = this.page.load;

  protected change(): void {
    this.store.dispatch(go({ path: ['/telemedicine/edit', this.page.appointmentId] }));
  }

  protected cancel(): void {
    const { appointmentId } = this.page;
    this.store.dispatch(TelemedicineActions.cancelAppointmentClicked({ appointmentId }));
  }
}
