import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectResumed } from '@vylo/core/device/resumed';
import { injectTexts } from '@vylo/core/texts/texts';
import { AppointmentTimeslotComponent } from '@vylo/ui/dates/appointment-timeslot.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { type Appointment, type SpotlightCard, designOf } from './spotlight-card';

/** What is next, and when. */
@Component({
  selector: 'vylo-reminder-spotlight',
  imports: [AppointmentTimeslotComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let shown = card();
    @let when = appointment();
    <div class="appointment">
      <span class="icon"><vylo-icon [name]="when.icon" size="l" /></span>
      <div class="text">
        <h3>{{ shown.cardText || texts().genericAppointment.detail.title }}</h3>
        @if (when.dateLabel) {
          <p>{{ when.dateLabel }}</p>
        }
        <vylo-appointment-timeslot [startDateTime]="when.startDateTime" [endDateTime]="when.endDateTime" />
        @if (isAbroad()) {
          <p>{{ texts().common.appointments.appointmentsInSwissTime }}</p>
        }
        <p>{{ when.detail }}</p>
      </div>
    </div>
    <span [class]="'link ' + design()">{{ shown.linkText }} <vylo-icon name="vylo-essential-forward" /></span>
  `,
  styleUrl: './reminder-spotlight.component.scss',
})
export class ReminderSpotlightComponent {
  private readonly resumed = injectResumed();

  protected readonly texts = injectTexts();

  readonly card = input.required<SpotlightCard>();
  readonly appointment = input.required<Appointment>();

  protected readonly design = computed(() => designOf(this.card()));
  protected readonly isAbroad = computed(() => {
    // The card may have travelled meanwhile.
    this.resumed();
    return showTimeZoneWarning();
  });
}
