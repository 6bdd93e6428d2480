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
import { toPhoneNumber } from '@vylo/core/forms/phone-number';
import { injectTexts } from '@vylo/core/texts/texts';
import { CloseKeyboardOnEnterDirective } from '@vylo/ui/directives/close-keyboard-on-enter.directive';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { FieldControl } from './field-control';
import { FieldInputDirective } from './field-input.directive';
import { FieldComponent } from './field.component';
import { trackInputExit } from './track-input-exit';

const KEYBOARDS = {
  text: 'text',
  number: 'numeric',
  email: 'email',
  search: 'search',
  password: 'password',
  tel: 'tel',
} as const;

/** A field for one line of text. */
@Component({
  selector: 'vylo-input',
  imports: [CloseKeyboardOnEnterDirective, FieldComponent, FieldInputDirective, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './input.component.html',
  styleUrl: './field-input.scss',
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled', 'autocomplete'] }],
})
export class InputComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly element = viewChild.required(FieldInputDirective);
  protected readonly field = inject<FieldControl<string | number | null>>(FieldControl);
  protected readonly texts = injectTexts();

  readonly label = input<string>();
  readonly placeholder = input<string>('');
  readonly type = input<keyof typeof KEYBOARDS>('text');
  readonly inputmode = input<string>();
  /** Shown while the field is empty. */
  readonly icon = input<IconName>();
  readonly infoText = input<string>();
  readonly clearInput = input(true, { transform: booleanAttribute });
  readonly autocapitalize = input('off');
  readonly enterkeyhint = input<string>();
  /** Nothing longer can be typed. */
  readonly maxLength = input<number>();
  /** For analytics, in place of the label. */
  readonly trackingLabel = input<string>();
  readonly autofocus = input(false, { transform: booleanAttribute });
  readonly showValidation = input(true, { transform: booleanAttribute });

  readonly vyloFocus = output();
  readonly vyloBlur = output();

  protected readonly text = signal('');
  protected readonly isPasswordVisible = signal(false);
  /** The browser's own number field says nothing of what it can't read; the phone's keyboard is the same. */
  protected readonly elementType = computed(() =>
    this.type() === 'number' || this.isPasswordVisible() ? 'text' : this.type(),
  );
  protected readonly keyboard = computed(() => this.inputmode() ?? KEYBOARDS[this.type()]);

  constructor() {
    this.field.written.subscribe((value) => this.text.set(value?.toString() ?? ''));
    afterNextRender(() => {
      if (this.autofocus()) this.element().begin();
    });
  }

  setFocus(): void {
    this.element().focus();
  }

  protected enter(): void {
    this.field.touch();
    this.vyloFocus.emit();
  }

  protected change(typed: string): void {
    const text = this.type() === 'number' ? numberText(typed, this.text()) : typed;
    this.element().show(text);
    this.text.set(text);
    this.field.touch();
    this.field.report(this.valueOf(text));
  }

  private valueOf(text: string): string | number | null {
    if (this.type() === 'number') return numberFrom(text);
    return this.type() === 'tel' ? toPhoneNumber(text) : text;
  }

  protected clear(): void {
    this.change('');
    this.setFocus();
  }

  protected leave(): void {
    this.field.leave();
    this.vyloBlur.emit();
    if (this.type() !== 'search') trackInputExit(this.host, this.label(), this.trackingLabel());
  }
}

/** Drops what is in no number, such as a unit; a text that still isn't one is refused. */
function numberText(typed: string, before: string): string {
  const text = typed.replace(',', '.').replace(/[^\d.-]/g, '');
  return /^-?\d*\.?\d*$/.test(text) ? text : before;
}

const numberFrom = (text: string): number | null => (/\d/.test(text) ? Number(text) : null);
