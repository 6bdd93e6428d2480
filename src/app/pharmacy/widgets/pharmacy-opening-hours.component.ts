import { ChangeDetectionStrategy, Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { readInZone } from '@vylo/core/dates/read-date';
import { injectResumed } from '@vylo/core/device/resumed';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { addDays } from 'date-fns';
import { type PharmacyOpenStatus, pharmacyOpenStatus, weeklyOpeningHours } from '../public/opening-hours';
import type { OpeningHoursInterval } from '../public/pharmacy';

const ICONS: Record<PharmacyOpenStatus['status'], IconName> = {
  open: 'vylo-essential-opening-hours-open',
  closed: 'vylo-essential-opening-hours-closed',
  special: 'vylo-essential-opening-hours-special',
};

/** Whether a pharmacy is open now and, where there is room, its hours of the week. */
@Component({
  selector: 'vylo-pharmacy-opening-hours',
  imports: [AccordionComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-opening-hours.component.html',
  styleUrl: './pharmacy-opening-hours.component.scss',
})
export class PharmacyOpeningHoursComponent {
  private readonly dates = inject(DateFnsService);
  /** A list stays open in a pocket for hours. */
  private readonly resumed = injectResumed();
  protected readonly texts = injectTexts();

  readonly hours = input.required<readonly OpeningHoursInterval[]>();
  /** Otherwise one line tells about now. */
  readonly collapsible = input(false, { transform: booleanAttribute });

  protected readonly now = computed(() => {
    this.resumed();
    const now = pharmacyOpenStatus(this.hours());
    return { status: now.status, title: this.describe(now), icon: ICONS[now.status] };
  });
  protected readonly week = computed(() =>
    weeklyOpeningHours(this.hours()).map((hours, index) => ({
      // That year began on a Monday.
      day: this.dates.formatLocalDate(new Date(2024, 0, index + 1), 'EEEE'),
      hours,
    })),
  );

  private describe(now: PharmacyOpenStatus): string {
    const { closed, closesAt, opensAt, opensDayAt, specialTimes } = this.texts().pharmacy.status;
    if (now.status === 'special') return specialTimes;
    if (now.status === 'open') return fillPlaceholders(closesAt, { time: now.closesAt });
    if (!now.opensAt) return closed;
    const { inDays, time } = now.opensAt;
    const day = this.dates.format(addDays(readInZone(Date.now()), inDays), 'EEEE');
    return fillPlaceholders(inDays === 0 ? opensAt : opensDayAt, { day, time });
  }
}
