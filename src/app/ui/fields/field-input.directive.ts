import { Directive, ElementRef, effect, inject, input } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { FieldControl } from './field-control';
import { FieldComponent } from './field.component';

/** Until screen readers know that what was pressed is gone. Milliseconds. */
const KNOWN_AFTER = 100;

/** On the element that is typed into: shows the text and ties it to the label, the errors and the state of its field. */
@Directive({
  selector: 'input[vyloFieldInput], textarea[vyloFieldInput]',
  host: {
    '[id]': 'field.id',
    '[attr.autocomplete]': 'autocomplete()',
    '[disabled]': 'field.isDisabled()',
    '[attr.aria-required]': 'field.status().isRequired || null',
    '[attr.aria-invalid]': 'frame.isWrong() || null',
    '[attr.aria-describedby]': 'field.id + "-errors"',
    '(window:pageshow)': 'showAgain()',
  },
})
export class FieldInputDirective {
  protected readonly field = inject<FieldControl<unknown>>(FieldControl);
  protected readonly frame = inject(FieldComponent);
  private readonly element =
    inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;

  readonly text = input.required<string>({ alias: 'vyloFieldInput' });
  readonly autocomplete = input('off');

  constructor() {
    effect(() => this.show(this.text()));
  }

  /** For a text that replaces what was just typed: at once, and with the cursor where it was. */
  show(text: string): void {
    const { value, selectionEnd } = this.element;
    if (value === text) return;
    this.element.value = text;
    // Some types of fields have no cursor to ask for, and Safari would move the focus to a field that has none.
    if (selectionEnd === null || document.activeElement !== this.element) return;
    const cursor = Math.max(0, text.length - (value.length - selectionEnd));
    this.element.setSelectionRange(cursor, cursor);
  }

  /** Safari empties fields without autocompletion when somebody comes back from another website: just after it says so. */
  protected showAgain(): void {
    setTimeout(() => this.show(this.text()));
  }

  /**
   * When the field has just come. Some screen readers say nothing of a focus that comes while what was pressed vanishes,
   * and take what is typed for commands. So it comes a moment later, or with the first key. Phones open their keyboard
   * only at once.
   */
  begin(): void {
    const focus = () => this.element.isConnected && this.focus();
    if (matchMedia('(pointer: coarse)').matches) focus();
    else {
      setTimeout(focus, KNOWN_AFTER);
      document.addEventListener('keydown', focus, { once: true, signal: AbortSignal.timeout(KNOWN_AFTER) });
    }
  }

  focus(): void {
    this.element.focus();
    if (document.activeElement !== this.element) logger.warn('Failed to set focus on input');
  }
}
