import { Directive, inject, input } from '@angular/core';
import { NgControl } from '@angular/forms';

/** Begins an empty field for the user, such as a phone number by its country. */
@Directive({ selector: '[vyloDefaultValueOnFocus]', host: { '(focusin)': 'fill()' } })
export class DefaultValueOnFocusDirective {
  private readonly formControl = inject(NgControl);

  readonly defaultValue = input.required<string>({ alias: 'vyloDefaultValueOnFocus' });

  protected fill(): void {
    if (!this.formControl.value) this.formControl.reset(this.defaultValue());
  }
}
