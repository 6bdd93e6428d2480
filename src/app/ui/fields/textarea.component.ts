import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterNextRender,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { labelFromText } from '@vylo/core/forms/form-utils';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { FieldControl } from './field-control';
import { FieldInputDirective } from './field-input.directive';
import { FieldComponent } from './field.component';
import { trackInputExit } from './track-input-exit';

/** A field for several lines. What it can't keep, it says. */
@Component({
  selector: 'vylo-textarea',
  imports: [FieldComponent, FieldInputDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './textarea.component.html',
  styleUrls: ['./field-input.scss', './textarea.component.scss'],
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class TextareaComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly element = viewChild.required(FieldInputDirective);
  protected readonly field = inject<FieldControl<string>>(FieldControl);
  protected readonly texts = injectTexts();

  readonly label = input<string>();
  readonly placeholder = input('');
  readonly rows = input<number>();
  readonly forbiddenChars = input<readonly string[]>(['<', '>', '\\', '/', '&']);
  readonly textAreaMaxLength = input<number>();
  readonly limitCharacters = input(false, { transform: booleanAttribute });
  readonly autofocus = input(false, { transform: booleanAttribute });
  readonly showValidation = input(true, { transform: booleanAttribute });

  readonly vyloFocus = output();
  readonly vyloBlur = output();

  protected readonly text = signal('');
  /** What was typed or pasted and can't be kept; told until the user comes back to the field. */
  protected readonly removed = signal('');
  private readonly isPastedInPart = signal(false);
  protected readonly isShortened = computed(
    () => this.isPastedInPart() && this.text().length === this.textAreaMaxLength(),
  );

  /** Characters that still fit, or that are too many. */
  protected readonly counter = computed(() => {
    const limit = this.textAreaMaxLength() ?? this.field.status().errors?.['maxlength']?.requiredLength;
    const left = limit - this.text().length;
    const { characterLeft, charactersLeft, charactersTooMany } = this.texts().common.components.comment;
    if (left < 0) return fillPlaceholders(charactersTooMany, { characters: `${-left}` });
    return left === 1 ? characterLeft : fillPlaceholders(charactersLeft, { characters: `${left}` });
  });

  constructor() {
    this.field.written.subscribe((value) => {
      this.text.set(value ?? '');
      this.removed.set('');
    });
    afterNextRender(() => {
      if (this.autofocus()) this.element().begin();
    });
  }

  protected enter(): void {
    this.removed.set('');
    this.field.touch();
    this.vyloFocus.emit();
  }

  /** While the keyboard still composes a word, the element is left alone. */
  protected change(typed: string, event?: Event): void {
    const forbidden = this.forbiddenChars();
    const text = removeForbiddenChars(typed, forbidden);
    if (text !== typed) {
      const found = [...forbidden].filter((character) => (this.removed() + typed).includes(character));
      this.removed.set(found.join(' '));
    }
    const isComposing = event instanceof InputEvent && event.isComposing;
    const shown = isComposing ? typed : text;
    this.element().show(shown);
    this.text.set(shown);
    this.field.touch();
    this.field.report(text);
  }

  /** The browser cuts what is too long without a word. */
  protected paste({ value, selectionStart, selectionEnd }: HTMLTextAreaElement, pasted = ''): void {
    const room = (this.textAreaMaxLength() ?? Infinity) - value.length + selectionEnd - selectionStart;
    this.isPastedInPart.set(this.limitCharacters() && pasted.length > room);
  }

  protected leave(): void {
    this.field.leave();
    this.vyloBlur.emit();
    const isTextAllowed = this.host.hasAttribute('data-track-allowcontent');
    trackInputExit(this.host, this.label(), isTextAllowed ? labelFromText(this.text()) : undefined);
  }
}

const removeForbiddenChars = (text: string, characters: readonly string[]): string =>
  [...text].filter((character) => !characters.includes(character)).join('');
