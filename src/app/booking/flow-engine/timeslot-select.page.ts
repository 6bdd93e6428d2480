import { ChangeDetectionStrategy, Component, type OnDestroy, computed, inject, signal } from '@angular/core';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { DateSelectorComponent } from '@vylo/ui/dates/date-selector.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { addDays } from 'date-fns/addDays';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { parseISO } from 'date-fns/parseISO';
import { openingDay } from '../public/opening-day';
import { GenericStepDirective } from './generic-step.directive';

const FEWEST_DAYS = 30;

interface Chosen {
  selectedDate: string | undefined;
  selectedTimeslot: string | undefined;
}

/** A day, and one of its free slots. */
@Component({
  selector: 'vylo-generic-timeslot-select',
  imports: [
    ButtonComponent,
    CardComponent,
    DateSelectorComponent,
    NoticeComponent,
    OptionComponent,
    OptionSelectorComponent,
    PageFrameComponent,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  templateUrl: './timeslot-select.page.html',
})
export class GenericTimeslotSelectPage implements OnDestroy {
  protected readonly step = inject<GenericStepDirective<'DATETIME_SELECT'>>(GenericStepDirective);
  protected readonly texts = injectTexts();
  protected readonly addDays = addDays;
  protected readonly showTimeZoneWarning = showTimeZoneWarning();

  private readonly chosen = signal<Partial<Chosen>>(this.step.loadStepData<Chosen>());

  protected readonly enabledDates = computed(() =>
    Object.entries(this.step.data()?.options ?? {})
      .filter(([, slots]) => slots.length > 0)
      .map(([day]) => day),
  );
  /** From today to the last day that is offered. */
  protected readonly maxDays = computed(() =>
    Math.max(
      FEWEST_DAYS,
      ...this.enabledDates().map((day) => differenceInCalendarDays(parseISO(day), new Date()) + 1),
    ),
  );
  // What was chosen may be gone when the step comes again.
  protected readonly selectedDate = computed(() => {
    const days = this.enabledDates();
    return (
      days.find((day) => day === this.chosen().selectedDate) ?? openingDay(days, this.step.moved()?.start)
    );
  });
  protected readonly timeslots = computed(() => this.step.data()?.options[this.selectedDate() ?? ''] ?? []);
  protected readonly selectedTimeslot = computed(() =>
    this.timeslots().find((slot) => slot === this.chosen().selectedTimeslot),
  );

  protected chooseDate(selectedDate: string): void {
    this.chosen.set({ selectedDate });
  }

  protected chooseTimeslot(selectedTimeslot: string): void {
    this.chosen.set({ selectedDate: this.selectedDate(), selectedTimeslot });
  }

  protected goOn(): void {
    const answer = this.selectedTimeslot();
    if (answer) this.step.completeStep({ answer });
  }

  ngOnDestroy(): void {
    this.step.saveStepData(this.chosen());
  }
}
