import { Pipe, type PipeTransform } from '@angular/core';
import { escapeHtml, normalizeForSearch } from './string-utils';

/** Marks what was searched for. The result is markup, so everything that comes from the text is escaped. */
@Pipe({ name: 'highlight' })
export class HighlightPipe implements PipeTransform {
  transform(text: string, search: string | null | undefined): string {
    const wanted = normalizeForSearch(search ?? '');
    const searched = normalizeForSearch(text);
    let markup = '';
    let end = 0;
    for (let start = searched.indexOf(wanted); wanted && start >= 0; start = searched.indexOf(wanted, end)) {
      markup += escapeHtml(text.slice(end, start));
      end = start + wanted.length;
      markup += `<span class="text-highlighted">${escapeHtml(text.slice(start, end))}</span>`;
    }
    return markup + escapeHtml(text.slice(end));
  }
}
