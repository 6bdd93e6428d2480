import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { FieldControl } from './field-control';
import { ValidationErrorComponent } from './validation-error.component';

/** What all fields have around what is typed or chosen: label, box, errors, more information. */
@Component({
  selector: 'vylo-field',
  imports: [IconComponent, NoticeComponent, ValidationErrorComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './field.component.html',
  styleUrl: './field.component.scss',
})
export class FieldComponent {
  protected readonly field = inject<FieldControl<unknown>>(FieldControl);
  protected readonly texts = injectTexts();
  protected readonly isInfoOpen = signal(false);

  readonly label = input<string>();
  readonly infoText = input<string>();
  readonly isWrong = input(false);
  readonly showValidation = input(true);
  /** Other texts for some of the errors. */
  readonly errorOverrides = input<Readonly<Record<string, string>>>({});
  readonly isClearable = input(false, { transform: booleanAttribute });
  /**
   * Keys can't delete it. What is typed they can: there Tab leads on, or who types on would clear the field.
   * What is chosen is told by a button, whose name holds the label.
   */
  readonly isChosen = input(false, { transform: booleanAttribute });

  readonly cleared = output();
}
