import { ChangeDetectionStrategy, Component, computed, inject, input, model, output } from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { capitalize } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { addMonths } from 'date-fns/addMonths';
import { eachDayOfInterval } from 'date-fns/eachDayOfInterval';
import { endOfMonth } from 'date-fns/endOfMonth';
import { getISODay } from 'date-fns/getISODay';
import { parseISO } from 'date-fns/parseISO';

const MONTH = 'yyyy-MM';
/** Of any week: they only lend their names. */
const MONDAY_TO_SUNDAY = Array.from({ length: 7 }, (_, index) => new Date(2024, 0, 1 + index));

/** One month at a time, some of whose days can be chosen. Days are written as `DateFormat.STORE`. */
@Component({
  selector: 'vylo-month-calendar',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './month-calendar.component.html',
  styleUrl: './month-calendar.component.scss',
  host: { role: 'group', '[attr.aria-label]': 'title()' },
})
export class MonthCalendarComponent {
  private readonly dates = inject(DateFnsService);

  protected readonly texts = injectTexts();

  /** The month that shows, such as "2025-04"; changes as the user turns the pages. */
  readonly month = model.required<string>();
  /** The months between which the user can turn. */
  readonly firstMonth = input<string>();
  readonly lastMonth = input<string>();
  readonly enabledDates = input<readonly string[]>([]);
  readonly selectedDate = input<string>();

  readonly selectDate = output<string>();

  private readonly start = computed(() => parseISO(this.month()));
  private readonly enabled = computed(() => new Set(this.enabledDates()));
  protected readonly title = computed(() => capitalize(this.write(this.start(), DateFormat.MONTH)));
  protected readonly weekdays = computed(() => MONDAY_TO_SUNDAY.map((day) => this.write(day, 'EEEEEE')));
  /** The column in which the month begins. */
  protected readonly offset = computed(() => getISODay(this.start()));
  protected readonly days = computed(() => {
    const today = this.write(new Date(), DateFormat.STORE);
    return eachDayOfInterval({ start: this.start(), end: endOfMonth(this.start()) }).map((day) => {
      const date = this.write(day, DateFormat.STORE);
      return {
        date,
        number: day.getDate(),
        name: this.write(day, 'PPPP'),
        isToday: date === today,
        isEnabled: this.enabled().has(date),
      };
    });
  });

  protected turn(months: 1 | -1): void {
    this.month.set(this.write(addMonths(this.start(), months), MONTH));
  }

  private write(day: Date, pattern: string): string {
    return this.dates.formatLocalDate(day, pattern);
  }
}
