import { Pipe, type PipeTransform, inject } from '@angular/core';
import { DateFnsService } from './date-fns.service';
import type { DateInput } from './read-date';

/** Not pure: the language can change while a page stays open. */
@Pipe({ name: 'swissDate', pure: false })
export class SwissDatePipe implements PipeTransform {
  private readonly dates = inject(DateFnsService);

  transform(date: DateInput | null | undefined, pattern: string): string {
    return date ? this.dates.format(date, pattern) : '';
  }
}
