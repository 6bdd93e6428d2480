import { Pipe, type PipeTransform } from '@angular/core';
import { normalizeForSearch } from './string-utils';

export interface HighlightedPart {
  text: string;
  isFound: boolean;
}

/** Takes a text apart, so that what was searched for can be marked. */
@Pipe({ name: 'highlight' })
export class HighlightPipe implements PipeTransform {
  transform(original: string, search: string | null | undefined): readonly HighlightedPart[] {
    const text = original.normalize('NFC');
    const wanted = normalizeForSearch(search?.trim() ?? '');
    const searched = normalizeForSearch(text);
    const parts: HighlightedPart[] = [];
    let end = 0;
    for (let start = searched.indexOf(wanted); wanted && start >= 0; start = searched.indexOf(wanted, end)) {
      parts.push({ text: text.slice(end, start), isFound: false });
      end = start + wanted.length;
      parts.push({ text: text.slice(start, end), isFound: true });
    }
    parts.push({ text: text.slice(end), isFound: false });
    return parts.filter((part) => part.text);
  }
}
