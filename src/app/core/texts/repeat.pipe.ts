import { Pipe, type PipeTransform } from '@angular/core';

/** Something to iterate over, for as many skeleton rows as wanted. */
@Pipe({ name: 'repeat' })
export class RepeatPipe implements PipeTransform {
  transform(value: string, count = 3): string[] {
    return [...(value || '_').repeat(count)];
  }
}
