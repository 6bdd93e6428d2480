import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';

/** When an appointment is. */
@Component({
  selector: 'vylo-appointment-timeslot',
  imports: [SwissDatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div>
      @if (dateLabel()) {
        <p class="label">{{ dateLabel() }}</p>
      }
      <p>{{ startDateTime() | swissDate: DAY }}</p>
    </div>
    <div>
      @if (timeLabel()) {
        <p class="label">{{ timeLabel() }}</p>
      }
      <p>
        {{ startDateTime() | swissDate: TIME }}
        @if (endDateTime(); as end) {
          - {{ end | swissDate: TIME }}
        }
      </p>
    </div>
  `,
  styleUrl: './appointment-timeslot.component.scss',
})
export class AppointmentTimeslotComponent {
  readonly startDateTime = input.required<Date | string>();
  readonly endDateTime = input<Date | string>();
  readonly dateLabel = input<string>();
  readonly timeLabel = input<string>();

  protected readonly DAY = `${DateFormat.DAY_OF_THE_WEEK_SHORT_3CHR}, ${DateFormat.DISPLAY}`;
  protected readonly TIME = DateFormat.TIME;
}
