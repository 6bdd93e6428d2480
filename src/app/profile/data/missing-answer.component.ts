import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { controlStatus } from '@vylo/ui/fields/control-status';
import { ValidationErrorComponent } from '@vylo/ui/fields/validation-error.component';

/** Says from the start that a required answer is missing. Once the user types, the field itself has the word. */
@Component({
  selector: 'vylo-missing-answer',
  imports: [ValidationErrorComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (!status().isDirty) {
      <vylo-validation-error showRequired [control]="control()" />
    }
  `,
})
export class MissingAnswerComponent {
  readonly control = input.required<AbstractControl>();

  protected readonly status = controlStatus(this.control);
}
