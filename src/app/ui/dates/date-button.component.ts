import { ChangeDetectionStrategy, Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';

/** One day of a strip of days. */
@Component({
  selector: 'vylo-date-button',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button
      type="button"
      [class]="isSelected() ? '-date-selected' : '-date'"
      [class.-marked]="isToday()"
      [disabled]="disabled()"
      [attr.aria-label]="format('PPPP')"
      [attr.aria-pressed]="isSelected()"
      [attr.aria-current]="isToday() ? 'date' : null"
    >
      <span class="weekday">{{ format('EEEEEE') }}</span>
      <span class="day">{{ format('dd') }}</span>
    </button>
  `,
  styleUrl: './date-button.component.scss',
})
export class DateButtonComponent {
  private readonly dates = inject(DateFnsService);

  readonly date = input.required<Date | string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly isSelected = input(false, { transform: booleanAttribute });

  protected readonly isToday = computed(
    () => this.format(DateFormat.STORE) === this.dates.formatLocalDate(new Date(), DateFormat.STORE),
  );

  protected format(pattern: string): string {
    return this.dates.formatLocalDate(this.date(), pattern);
  }
}
