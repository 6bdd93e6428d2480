import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { FieldComponent } from '@vylo/ui/fields/field.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** The row that shows what is chosen, and opens the list. */
@Component({
  selector: 'vylo-picker-field',
  imports: [FieldComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './picker-field.component.html',
  styleUrl: './picker-field.component.scss',
})
export class PickerFieldComponent {
  protected readonly field = inject<FieldControl<unknown>>(FieldControl);

  readonly label = input<string>();
  readonly placeholder = input('');
  /** Of what is chosen. */
  readonly names = input.required<string>();
  /** Otherwise only screen readers tell them. */
  readonly areNamesVisible = input(true);
  readonly isOpen = input.required<boolean>();
  readonly isClearable = input(false);

  readonly opened = output();
  readonly cleared = output();

  protected readonly areNamesShown = computed(() => Boolean(this.names()) && this.areNamesVisible());
  /** Holds what is seen, by which people who talk to their phone call it. */
  protected readonly name = computed(() =>
    [this.label(), this.names(), !this.areNamesShown() && this.placeholder()].filter(Boolean).join(', '),
  );
}
