import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { CloseKeyboardOnEnterDirective } from '@vylo/ui/directives/close-keyboard-on-enter.directive';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { HitsComponent } from '@vylo/ui/lists/hits.component';
import { FieldControl } from './field-control';
import { FieldInputDirective } from './field-input.directive';
import { FieldComponent } from './field.component';

@Component({
  selector: 'vylo-searchbar',
  imports: [CloseKeyboardOnEnterDirective, FieldComponent, FieldInputDirective, HitsComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-field
      [label]="label()"
      [isClearable]="clearInput() && text() !== ''"
      (cleared)="change(''); setFocus()"
    >
      <vylo-icon name="vylo-essential-search" />
      <input
        #element
        [vyloFieldInput]="text()"
        vyloCloseKeyboardOnEnter
        type="search"
        enterkeyhint="search"
        autocorrect="off"
        [placeholder]="placeholder()"
        [attr.aria-label]="label() ? null : placeholder()"
        (focus)="field.touch(); vyloFocus.emit()"
        (input)="change(element.value)"
        (blur)="field.touch(); vyloBlur.emit()"
      />
    </vylo-field>
    <vylo-hits [count]="text() ? hits() : undefined" [term]="text()" />
  `,
  styleUrl: './field-input.scss',
  styles: `
    :host {
      --vylo-field-clear: grid;
    }

    vylo-icon {
      margin-left: var(--vylo-space-m);
      color: var(--vylo-color-neutral-80);
    }
  `,
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class SearchbarComponent {
  private readonly element = viewChild.required(FieldInputDirective);
  protected readonly field = inject<FieldControl<string>>(FieldControl);

  readonly label = input<string>();
  readonly placeholder = input('');
  readonly clearInput = input(true, { transform: booleanAttribute });
  /** How much is found by what stands in the field; none while that is not known. */
  readonly hits = input<number>();

  readonly vyloFocus = output();
  readonly vyloBlur = output();

  protected readonly text = signal('');

  constructor() {
    this.field.written.subscribe((value) => this.text.set(value ?? ''));
  }

  setFocus(): void {
    this.element().focus();
  }

  protected change(text: string): void {
    this.text.set(text);
    this.field.touch();
    this.field.report(text);
  }
}
