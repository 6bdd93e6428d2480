import { Pipe, type PipeTransform } from '@angular/core';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';

@Pipe({ name: 'formatPhone' })
export class FormatPhonePipe implements PipeTransform {
  readonly transform = formatPhoneNumber;
}
