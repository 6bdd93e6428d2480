import { Pipe, type PipeTransform } from '@angular/core';

/** Enough of a number to recognise it. */
@Pipe({ name: 'hiddenPhone' })
export class HiddenPhonePipe implements PipeTransform {
  transform(phoneNumber: string | null | undefined): string | null {
    return phoneNumber ? `${phoneNumber.slice(0, 3)} ** *** ** ${phoneNumber.slice(-2)}` : null;
  }
}
