import { inject, signal } from '@angular/core';
import type { LazyComponent } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { finalize } from 'rxjs/operators';

/** For a field whose value is chosen in a modal of its own. */
export function injectChoiceModal<T>(id: string, component: LazyComponent) {
  const field = inject<FieldControl<unknown>>(FieldControl);
  const modals = inject(ModalService);
  const isOpen = signal(false);
  // Fetched before the tap: then it opens also without a connection.
  component.load().catch(() => undefined);

  const open = (componentProps: Record<string, unknown>, take: (chosen: T) => void): void => {
    if (isOpen() || field.isDisabled()) return;
    isOpen.set(true);
    modals
      .openForResult<T>({ id, component, componentProps, card: true, immediateResult: true })
      .pipe(finalize(() => isOpen.set(false)))
      .subscribe(({ data }) => {
        if (data) take(data);
      });
  };
  return { isOpen: isOpen.asReadonly(), open };
}
