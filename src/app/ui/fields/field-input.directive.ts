import { Directive, ElementRef, inject } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { FieldControl } from './field-control';

/** On the element that is typed into: ties it to the label, the errors and the state of its field. */
@Directive({
  selector: 'input[vyloFieldInput], textarea[vyloFieldInput]',
  host: {
    '[id]': 'field.id',
    '[disabled]': 'field.isDisabled()',
    '[attr.aria-required]': 'field.status().isRequired || null',
    '[attr.aria-invalid]': 'field.isWrong() || null',
    '[attr.aria-describedby]': 'field.id + "-errors"',
  },
})
export class FieldInputDirective {
  protected readonly field = inject<FieldControl<unknown>>(FieldControl);
  private readonly element =
    inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;

  /** Shows a text at once, even where the bound one stays the same, and leaves the cursor where it was. */
  show(text: string): void {
    if (this.element.value === text) return;
    const behindCursor = this.element.value.length - (this.element.selectionEnd ?? 0);
    this.element.value = text;
    const cursor = Math.max(0, text.length - behindCursor);
    this.element.setSelectionRange(cursor, cursor);
  }

  focus(): void {
    this.element.focus();
    if (document.activeElement !== this.element) logger.warn('Failed to set focus on input');
  }
}
