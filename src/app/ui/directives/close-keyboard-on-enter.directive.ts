import { Directive, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { closeKeyboard } from '@vylo/core/store/core.actions';

@Directive({
  selector: '[vyloCloseKeyboardOnEnter]',
  host: { '(keyup.enter)': 'close()' },
})
export class CloseKeyboardOnEnterDirective {
  private readonly store = inject(Store);

  protected close(): void {
    this.store.dispatch(closeKeyboard());
  }
}
