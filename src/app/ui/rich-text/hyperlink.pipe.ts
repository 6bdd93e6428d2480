import { Pipe, type PipeTransform, SecurityContext, inject } from '@angular/core';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import { nameCells } from './name-cells';
import { linkMarkup } from './render-link-html';

/** Makes the anchors of a text links of the app. The text may come from anywhere: it is cleaned first. */
@Pipe({ name: 'hyperlink' })
export class HyperlinkPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(html: string | null | undefined): SafeHtml {
    if (!html) return '';
    const clean = this.sanitizer.sanitize(SecurityContext.HTML, html) ?? '';
    // Not a template: what lies at its top has no element around it, and browsers refuse to replace that.
    const { body } = new DOMParser().parseFromString(clean, 'text/html');
    for (const anchor of body.querySelectorAll('a[href]')) {
      anchor.outerHTML = linkMarkup(anchor.getAttribute('href') ?? '', anchor.innerHTML);
    }
    for (const table of body.querySelectorAll('table')) {
      nameCells(table);
      // A wide one scrolls, with keys too.
      table.tabIndex = 0;
    }
    return this.sanitizer.bypassSecurityTrustHtml(body.innerHTML);
  }
}
