import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { formatDate, showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import type { RequestState } from '@vylo/core/request/request-state';
import { capitalize } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { MonthCalendarComponent } from '@vylo/ui/dates/month-calendar.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { monthFromNow } from '../public/months';
import { followingDay, openingDay } from '../public/opening-day';

/** The present one, and those that can be turned to. */
const MONTHS = [0, 1, 2, 3, 4, 5, 6];

/** A month with its free days, and below it the times of one day. Slots come month by month. */
@Component({
  selector: 'vylo-slot-calendar',
  imports: [
    CardComponent,
    LoadingContainerComponent,
    MonthCalendarComponent,
    NoticeComponent,
    OptionComponent,
    OptionSelectorComponent,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './slot-calendar.component.html',
  host: { class: 'stack' },
})
export class SlotCalendarComponent {
  private readonly dates = inject(DateFnsService);

  /** ISO 8601, the earliest first. They begin with the day as the practice sees it: no time zone may move that. */
  readonly slots = input.required<RequestState<readonly string[] | undefined>>();
  /** When the appointment is that gets another time. */
  readonly movedFrom = input<string>();
  /** The slots of this month are needed. */
  readonly monthNeeded = output<string>();

  protected readonly texts = injectTexts();
  protected readonly hasOtherTimeZone = showTimeZoneWarning();
  protected readonly firstMonth = monthFromNow(0);
  protected readonly lastMonth = monthFromNow(MONTHS.length - 1);

  /** While others are on their way, none. */
  private readonly free = computed(() => (this.slots().success && this.slots().data) || []);
  private readonly freeDays = computed(() => [...new Set(this.free().map((slot) => slot.slice(0, 10)))]);
  private readonly firstFreeMonth = computed(() => this.freeDays()[0]?.slice(0, 7));
  /**
   * Asked for one after another until there is a day to open on. For an appointment that is moved those that follow
   * come first; only then a day before it will do.
   */
  private readonly monthsToAsk = linkedSignal(() => {
    const [own] = [formatDate(this.movedFrom() ?? '', 'yyyy-MM'), this.lastMonth].sort();
    if (!own) return [this.firstMonth];
    return [own, ...MONTHS.map(monthFromNow).filter((month) => month > own), own];
  });
  private readonly openingDay = computed(() => {
    const find = this.monthsToAsk().length > 1 ? followingDay : openingDay;
    return find(this.freeDays(), this.movedFrom());
  });
  /** Opens where free slots are. From then on only the user turns the pages. */
  private readonly openedMonth = linkedSignal<string | undefined, string | undefined>({
    source: () => this.openingDay()?.slice(0, 7),
    computation: (opening, previous) => previous?.value ?? opening,
  });
  readonly month = computed(() => this.openedMonth() ?? this.monthsToAsk()[0] ?? this.firstMonth);

  protected readonly days = computed(() => this.freeDays().filter((day) => day.startsWith(this.month())));
  private readonly chosenDay = signal<string | undefined>(undefined);
  protected readonly day = computed(
    () => this.days().find((day) => day === this.chosenDay()) ?? openingDay(this.days(), this.movedFrom()),
  );
  protected readonly dayTitle = computed(() =>
    capitalize(this.dates.formatLocalDate(this.day() ?? '', 'EEEE, dd.MM.yyyy')),
  );
  protected readonly times = computed(() => {
    const day = this.day();
    return day ? this.free().filter((slot) => slot.startsWith(day)) : [];
  });
  private readonly chosenSlot = signal<string | undefined>(undefined);
  /** What the user has chosen, as long as it is still free. */
  readonly slot = computed(() => this.times().find((slot) => slot === this.chosenSlot()));

  constructor() {
    effect(() => {
      if (this.slots().success && !this.openedMonth()) untracked(() => this.askForNextMonth());
    });
  }

  private askForNextMonth(): void {
    const [, next, ...others] = this.monthsToAsk();
    if (!next) return;
    this.monthsToAsk.set([next, ...others]);
    this.monthNeeded.emit(next);
  }

  protected turnTo(month: string): void {
    this.openedMonth.set(month);
    this.chosenSlot.set(undefined);
    if (month !== this.firstFreeMonth()) this.monthNeeded.emit(month);
  }

  protected chooseDay(day: string): void {
    this.chosenDay.set(day);
    this.chosenSlot.set(undefined);
  }

  protected chooseSlot(slot: string): void {
    // A day that was chosen for the user stays when other slots come.
    this.chosenDay.set(this.day());
    this.chosenSlot.set(slot);
  }
}
