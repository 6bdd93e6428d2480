import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { autoInsertDateDots, parseSwissDate } from '@vylo/core/dates/date-utils';
import { CloseKeyboardOnEnterDirective } from '@vylo/ui/directives/close-keyboard-on-enter.directive';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { FieldInputDirective } from '@vylo/ui/fields/field-input.directive';
import { FieldComponent } from '@vylo/ui/fields/field.component';
import { trackInputExit } from '@vylo/ui/fields/track-input-exit';

/** What the form holds while the text is no date. */
const UNREADABLE = 'invalid';

/** A typed calendar date. The form holds it as `DateFormat.STORE`. */
@Component({
  selector: 'vylo-date',
  imports: [CloseKeyboardOnEnterDirective, FieldComponent, FieldInputDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-field
      [label]="label()"
      [infoText]="infoText()"
      [isWrong]="showValidation() && field.isWrongAfterBlur()"
      [isClearable]="text() !== ''"
      (cleared)="change(''); setFocus()"
    >
      <input
        #element
        [vyloFieldInput]="text()"
        vyloCloseKeyboardOnEnter
        type="text"
        inputmode="decimal"
        maxlength="10"
        [autocomplete]="field.autocomplete()"
        [placeholder]="placeholder()"
        (input)="change(element.value)"
        (paste)="paste($event)"
        (blur)="leave()"
      />
    </vylo-field>
  `,
  styleUrl: '../fields/field-input.scss',
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled', 'autocomplete'] }],
})
export class DateComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dates = inject(DateFnsService);
  private readonly element = viewChild.required(FieldInputDirective);
  protected readonly field = inject<FieldControl<string | null>>(FieldControl);

  readonly label = input('');
  readonly placeholder = input('');
  readonly infoText = input<string>();
  readonly showValidation = input(true, { transform: booleanAttribute });

  protected readonly text = signal('');
  private value = '';

  constructor() {
    this.field.written.subscribe((written) => this.write(written));
  }

  setFocus(): void {
    this.element().focus();
  }

  protected change(typed: string): void {
    const text = typed.replace(/[,/]/g, '.').replace(/\.\s+$/, '.');
    // A dot that was just deleted must not come back.
    const isDeletion = text.length < this.text().length;
    this.show(isDeletion ? text : (autoInsertDateDots(text) ?? ''));
    this.hold(text);
  }

  /** With blanks it is longer than the field, which would cut the year. */
  protected paste(event: ClipboardEvent): void {
    const text = event.clipboardData?.getData('text').replace(/\s/g, '') ?? '';
    if (!parseSwissDate(text)) return;
    event.preventDefault();
    this.change(text);
  }

  protected leave(): void {
    this.field.leave();
    this.hold(this.text());
    const date = parseSwissDate(this.text());
    if (date) this.show(this.dates.formatLocalDate(date, DateFormat.DISPLAY));
    trackInputExit(this.host, this.label());
  }

  private show(text: string): void {
    this.element().show(text);
    this.text.set(text);
  }

  private hold(text: string): void {
    const date = parseSwissDate(text);
    const value = date ? this.dates.formatLocalDate(date, DateFormat.STORE) : text && UNREADABLE;
    if (value === this.value) return;
    this.value = value;
    this.field.report(value);
    this.field.touch();
  }

  /** The form learns when the date that it wrote is held in another form, and only then: a report counts as typed. */
  private write(written: string | null): void {
    const date = parseSwissDate(written);
    const value = date ? this.dates.formatLocalDate(date, DateFormat.STORE) : written;
    const shown = date ? this.dates.formatLocalDate(date, DateFormat.DISPLAY) : (written ?? '');
    this.text.set(shown === UNREADABLE ? '' : shown);
    this.value = value ?? '';
    if (this.value !== (written ?? '')) this.field.report(value);
  }
}
