import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { capitalize } from '@vylo/core/texts/string-utils';
import { DateButtonComponent } from './date-button.component';

/** A strip of days, some of which can be chosen. */
@Component({
  selector: 'vylo-date-selector',
  imports: [DateButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h4>{{ month() }}</h4>
    <div
      #strip
      class="strip"
      role="group"
      [attr.aria-label]="month()"
      [attr.tabindex]="enabled().size > 0 ? null : 0"
      (scroll)="followScroll()"
    >
      @for (day of days(); track day) {
        <vylo-date-button
          [date]="day"
          [isSelected]="day === selectedDate()"
          [disabled]="!enabled().has(day)"
          (click)="choose(day)"
        />
      }
    </div>
  `,
  styleUrl: './date-selector.component.scss',
})
export class DateSelectorComponent {
  private readonly dates = inject(DateFnsService);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  readonly maxDays = input(60);
  /** Gives the day at each place of the strip, such as `addDays`. */
  readonly callbackFunction = input.required<(today: Date, index: number) => Date>();
  /** All days are written as `DateFormat.STORE`. */
  readonly enabledDates = input<readonly string[]>([]);
  readonly selectedDate = input<string>();

  readonly selectDate = output<string>();

  protected readonly days = computed(() => {
    const today = new Date();
    return Array.from({ length: this.maxDays() }, (_, index) =>
      this.dates.formatLocalDate(this.callbackFunction()(today, index), DateFormat.STORE),
    );
  });
  protected readonly enabled = computed(() => new Set(this.enabledDates()));
  private readonly firstVisible = signal(0);
  protected readonly month = computed(() =>
    capitalize(this.dates.formatLocalDate(this.days()[this.firstVisible()] ?? '', DateFormat.MONTH)),
  );

  constructor() {
    afterRenderEffect(() => {
      const day = this.selectedDate();
      if (day)
        this.strip().nativeElement.scrollLeft = Math.max(0, this.days().indexOf(day)) * this.dayWidth();
    });
  }

  protected choose(day: string): void {
    if (this.enabled().has(day)) this.selectDate.emit(day);
  }

  protected followScroll(): void {
    this.firstVisible.set(Math.round(this.strip().nativeElement.scrollLeft / this.dayWidth()));
  }

  /** From the start of one day to the start of the next. */
  private dayWidth(): number {
    const [first, second] = this.strip().nativeElement.children as unknown as HTMLElement[];
    return first && second ? second.offsetLeft - first.offsetLeft : 1;
  }
}
