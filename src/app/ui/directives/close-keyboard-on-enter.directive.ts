import { Directive, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { closeKeyboard } from '@vylo/core/store/core.actions';
import { FieldControl } from '@vylo/ui/fields/field-control';

/** Enter ends a line: the keyboard goes, and what is wrong with the line shows. */
@Directive({
  selector: '[vyloCloseKeyboardOnEnter]',
  host: { '(keyup.enter)': 'close()' },
})
export class CloseKeyboardOnEnterDirective {
  private readonly field = inject(FieldControl, { optional: true });
  private readonly store = inject(Store);

  protected close(): void {
    this.field?.leave();
    this.store.dispatch(closeKeyboard());
  }
}
