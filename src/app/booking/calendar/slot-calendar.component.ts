import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import type { RequestState } from '@vylo/core/request/request-state';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { MonthCalendarComponent } from '@vylo/ui/dates/month-calendar.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { monthFromNow } from '../public/months';

/** A month with its free days, and below it the times of one day. Slots come month by month. */
@Component({
  selector: 'vylo-slot-calendar',
  imports: [
    CardComponent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    MonthCalendarComponent,
    NoticeComponent,
    OptionComponent,
    OptionSelectorComponent,
    SkeletonComponent,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './slot-calendar.component.html',
  styles: `
    :host {
      display: block;
    }
  `,
  host: { class: 'stack' },
})
export class SlotCalendarComponent {
  private readonly dates = inject(DateFnsService);

  /** ISO 8601, the earliest first. They begin with the day as the practice sees it: no time zone may move that. */
  readonly slots = input.required<RequestState<readonly string[] | undefined>>();
  /** The slots of this month are needed. */
  readonly monthNeeded = output<string>();

  protected readonly texts = injectTexts();
  protected readonly hasOtherTimeZone = showTimeZoneWarning();
  protected readonly firstMonth = monthFromNow(0);
  protected readonly lastMonth = monthFromNow(6);

  /** While others are on their way, none. */
  private readonly free = computed(() => (this.slots().success && this.slots().data) || []);
  private readonly firstFreeMonth = computed(() => this.free()[0]?.slice(0, 7));
  /** Opens where the first free slot is. From then on only the user turns the pages. */
  private readonly openedMonth = linkedSignal<string | undefined, string | undefined>({
    source: this.firstFreeMonth,
    computation: (firstFree, previous) => previous?.value ?? firstFree,
  });
  readonly month = computed(() => this.openedMonth() ?? this.firstMonth);

  protected readonly days = computed(() => {
    const days = this.free().map((slot) => slot.slice(0, 10));
    return [...new Set(days)].filter((day) => day.startsWith(this.month()));
  });
  private readonly chosenDay = signal<string | undefined>(undefined);
  protected readonly day = computed(
    () => this.days().find((day) => day === this.chosenDay()) ?? this.days()[0],
  );
  protected readonly dayTitle = computed(() =>
    this.dates.formatLocalDate(this.day() ?? '', 'EEEE, dd.MM.yyyy'),
  );
  protected readonly times = computed(() => {
    const day = this.day();
    return day ? this.free().filter((slot) => slot.startsWith(day)) : [];
  });
  private readonly chosenSlot = signal<string | undefined>(undefined);
  /** What the user has chosen, as long as it is still free. */
  readonly slot = computed(() => this.times().find((slot) => slot === this.chosenSlot()));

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
