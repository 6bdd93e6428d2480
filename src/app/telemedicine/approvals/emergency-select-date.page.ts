import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { DateSelectorComponent } from '@vylo/ui/dates/date-selector.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { subDays } from 'date-fns';
import {
  AppointmentApprovalActions,
  AppointmentApprovalScheduleActions,
} from '../public/appointment-approval.actions';
import { selectStartDate } from '../public/appointment-approval-schedule.store';

/** How long ago an emergency can be that is still reported. */
const DAYS = 20;

@Component({
  selector: 'vylo-emergency-select-date',
  imports: [ButtonComponent, CardComponent, DateSelectorComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      confirmClose
      defaultHref="/appointment-approval/overview"
      [title]="texts().appointmentApproval.emergency.title"
      (leave)="abort()"
    >
      <p>{{ texts().appointmentApproval.emergency.selectDate.body }}</p>
      <h2>{{ texts().appointmentApproval.emergency.selectDate.datePickerTitle }}</h2>
      <vylo-card>
        <vylo-date-selector
          [callbackFunction]="subDays"
          [maxDays]="days.length"
          [enabledDates]="days"
          [selectedDate]="startDate() ?? undefined"
          (selectDate)="choose($event)"
        />
      </vylo-card>
      <vylo-button
        buttonRouterLink="/appointment-approval/emergency-select-referral"
        [buttonText]="texts().common.actions.continue"
        [disabled]="!startDate()"
      />
    </vylo-page-frame>
  `,
})
export class EmergencySelectDatePage {
  private readonly store = inject(Store);
  private readonly dates = inject(DateFnsService);

  protected readonly texts = injectTexts();
  protected readonly startDate = this.store.selectSignal(selectStartDate);
  protected readonly subDays = subDays;
  protected readonly days = Array.from({ length: DAYS }, (_, index) =>
    this.dates.formatLocalDate(subDays(new Date(), index), DateFormat.STORE),
  );

  constructor() {
    // What was left of another report is no choice for this one.
    this.store.dispatch(AppointmentApprovalScheduleActions.resetSelection());
  }

  protected choose(date: string): void {
    this.store.dispatch(AppointmentApprovalScheduleActions.selectStartDateClicked({ date }));
  }

  protected abort(): void {
    this.store.dispatch(AppointmentApprovalActions.emergencyAppointmentApprovalAborted());
  }
}
