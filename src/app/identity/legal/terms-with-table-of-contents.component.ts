import { ChangeDetectionStrategy, Component, ElementRef, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { contentTitle, tableOfContents } from '@vylo/core/content/content-helpers';
import type { OptionalRichText } from '@vylo/core/content/content.types';
import { renderTermsHtml } from './render-terms-html';

/** One legal document. Its contents lead to the headings. */
@Component({
  selector: 'vylo-terms-with-table-of-contents',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (hasTitle()) {
      <h2>{{ title() }}</h2>
    }
    <ol>
      @for (entry of contents(); track entry.ref) {
        <li>
          <button type="button" (click)="show(entry.ref)">
            <span class="number">{{ entry.numbering }}</span>
            <span>{{ entry.text }}</span>
          </button>
        </li>
      }
    </ol>
    <div class="rich-text" [innerHTML]="body()"></div>
  `,
  styleUrl: './terms-with-table-of-contents.component.scss',
})
export class TermsWithTableOfContentsComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sanitizer = inject(DomSanitizer);

  readonly terms = input.required<OptionalRichText>();
  /** Without it, the page names the document. */
  readonly hasTitle = input.required<boolean>();
  /** The lowest level of headings that the contents list. */
  readonly depth = input<number>();

  protected readonly title = computed(() => contentTitle(this.terms()));
  protected readonly contents = computed(() => tableOfContents(this.terms(), this.depth()));
  /** Trusted, or the links of the app would be cut out: the renderer escapes every text and address. */
  protected readonly body = computed(() =>
    this.sanitizer.bypassSecurityTrustHtml(renderTermsHtml(this.terms())),
  );

  /** Within this document: another one on the screen may have a heading of the same name. */
  protected show(ref: string): void {
    const isMotionUnwanted = matchMedia('(prefers-reduced-motion: reduce)').matches;
    this.host
      .querySelector(`[id="${ref}"]`)
      ?.scrollIntoView({ behavior: isMotionUnwanted ? 'auto' : 'smooth' });
  }
}
