import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { readInZone } from '@vylo/core/dates/read-date';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { DateSelectorComponent } from '@vylo/ui/dates/date-selector.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { addDays } from 'date-fns/addDays';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import {
  PharmacyAppointmentActions,
  PharmacyAppointmentTimeslotActions,
} from '../public/pharmacy-appointment.actions';
import {
  selectAppointmentRequestState,
  selectAvailabilities,
  selectDetailAppointment,
  selectEnabledTimeslotDates,
  selectSelectedDate,
  selectSelectedDateTime,
  selectTimeslotsOfSelectedDate,
} from '../public/pharmacy-appointment.store';

const DAYS_AHEAD = 30;
/** Who moves a later appointment sees its own day, and some after it. */
const DAYS_AFTER_APPOINTMENT = 8;

/** When the pharmacy has time instead. */
@Component({
  selector: 'vylo-pharmacy-appointment-timeslot',
  imports: [
    ButtonComponent,
    CardComponent,
    DateSelectorComponent,
    LoadingPaneComponent,
    NoticeComponent,
    OptionComponent,
    OptionSelectorComponent,
    PageFrameComponent,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-appointment-timeslot.page.html',
})
export class PharmacyAppointmentTimeslotPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly dates = inject(DateFnsService);

  protected readonly texts = injectTexts();
  protected readonly addDays = addDays;
  protected readonly isAbroad = showTimeZoneWarning();

  private readonly appointment = this.store.selectSignal(selectDetailAppointment);
  private readonly booked = this.store.selectSignal(selectAppointmentRequestState);
  protected readonly daysAhead = computed(() => {
    const start = this.booked().data?.startDateTime;
    const days = start ? differenceInCalendarDays(readInZone(start), new Date()) : 0;
    return Math.max(DAYS_AHEAD, days + DAYS_AFTER_APPOINTMENT);
  });
  protected readonly request = this.store.selectSignal(selectAvailabilities);
  protected readonly days = this.store.selectSignal(selectEnabledTimeslotDates);
  protected readonly day = this.store.selectSignal(selectSelectedDate);
  protected readonly slots = this.store.selectSignal(selectTimeslotsOfSelectedDate);
  protected readonly time = this.store.selectSignal(selectSelectedDateTime);

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    const today = new Date();
    const [startDate = '', endDate = ''] = [today, addDays(today, this.daysAhead() - 1)].map((day) =>
      this.dates.formatLocalDate(day, DateFormat.STORE),
    );
    this.store.dispatch(
      PharmacyAppointmentTimeslotActions.pharmacyAppointmentTimeslotPageLoaded({ startDate, endDate }),
    );
  }

  protected chooseDay(date: string): void {
    this.store.dispatch(PharmacyAppointmentTimeslotActions.dateSelected({ date }));
  }

  protected chooseTime(dateTime: string): void {
    this.store.dispatch(PharmacyAppointmentTimeslotActions.dateTimeSelected({ dateTime }));
  }

  protected goOn(): void {
    this.store.dispatch(PharmacyAppointmentTimeslotActions.timeslotChosen());
  }

  protected abort(): void {
    const serviceType = this.appointment()?.service;
    if (serviceType)
      this.store.dispatch(PharmacyAppointmentActions.appointmentBookingLeaveConfirmed({ serviceType }));
  }
}
