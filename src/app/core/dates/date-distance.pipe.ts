import { Pipe, type PipeTransform } from '@angular/core';
import { type Locale, differenceInDays, isSameDay, isSameWeek } from 'date-fns';
import { capitalize } from '../texts/string-utils';
import { DateFormat } from './date-format';
import { type DateInput, readInZone } from './read-date';
import { formatDate } from './relative-date-utils';

export interface DateDistanceLabels {
  today: string;
  upcoming: string;
  thisWeek: string;
  last30Days: string;
}

/** The heading under which a list shows a date. */
@Pipe({ name: 'DateDistance' })
export class DateDistancePipe implements PipeTransform {
  transform(date: DateInput, now: DateInput, locale: Locale, labels: DateDistanceLabels): string {
    const day = readInZone(date);
    const today = readInZone(now);
    if (differenceInDays(today, day) > 30) return capitalize(formatDate(date, DateFormat.MONTH, { locale }));
    if (isSameDay(day, today)) return labels.today;
    if (day > today) return labels.upcoming;
    return isSameWeek(day, today, { weekStartsOn: 1 }) ? labels.thisWeek : labels.last30Days;
  }
}
