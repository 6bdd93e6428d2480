import { Pipe, type PipeTransform } from '@angular/core';
import { type PlaceholderValues, fillPlaceholders } from './string-utils';

@Pipe({ name: 'placeholder' })
export class PlaceholderPipe implements PipeTransform {
  transform(text: string, values: PlaceholderValues): string {
    return fillPlaceholders(text, values);
  }
}
