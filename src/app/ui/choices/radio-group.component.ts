import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { labelOfAnswer } from '@vylo/core/tracking/ui-event-tracking';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { trackSelection } from './track-selection';

export interface RadioOption<T = unknown> {
  label: string;
  value: T;
  description?: string;
  icon?: IconName;
}

/** One answer of a list. */
@Component({
  selector: 'vylo-radio-group',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './radio-group.component.html',
  styleUrl: './radio-group.component.scss',
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
  host: { role: 'radiogroup', '[class.-disabled]': 'field.isDisabled()' },
})
export class RadioGroupComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly field = inject<FieldControl<unknown>>(FieldControl);

  readonly options = input<readonly RadioOption[]>();
  readonly selectedRadio = input<unknown>(null);
  readonly labelForTracking = input<string>();

  readonly vyloChange = output<unknown>();

  protected readonly selected = linkedSignal(() => this.selectedRadio());

  constructor() {
    this.field.written.subscribe((value) => this.selected.set(value));
  }

  protected choose({ value, label }: RadioOption): void {
    this.selected.set(value);
    this.field.report(value);
    this.field.touch();
    this.vyloChange.emit(value);
    trackSelection({
      element: this.host,
      event: 'radio_select',
      label: this.labelForTracking() || labelOfAnswer(this.host, label),
    });
  }
}
