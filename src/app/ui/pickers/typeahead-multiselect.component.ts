import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  input,
  model,
  output,
  signal,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { Picker } from './picker';
import { PickerFieldComponent } from './picker-field.component';
import { PickerSheetComponent } from './picker-sheet.component';

/** Takes several items from a long list, in the order in which they are ticked. Items with the same name are one. */
@Component({
  selector: 'vylo-typeahead-multiselect',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    ChipComponent,
    IonFooter,
    PickerFieldComponent,
    PickerSheetComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './typeahead-multiselect.component.html',
  styleUrl: './picker-list.scss',
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class TypeaheadMultiselectComponent<T extends object> extends Picker<T, readonly T[]> {
  readonly isSearchControlVisible = input(true, { transform: booleanAttribute });
  readonly displaySelectedItemsAsTypeaheadValue = input(true, { transform: booleanAttribute });
  readonly displaySelectedItemsChips = input(true, { transform: booleanAttribute });

  readonly selectedItems = model<readonly T[]>([]);

  readonly vyloChange = output<readonly T[]>();

  /** What is ticked while the sheet is open. */
  protected readonly tempSelectedItems = signal<readonly T[]>([]);
  protected readonly tickedNames = computed(
    () => new Set(this.tempSelectedItems().map((item) => this.nameOf(item))),
  );
  protected readonly names = computed(() =>
    this.selectedItems()
      .map((item) => `${this.nameOf(item)}; `)
      .join(''),
  );

  override open(): void {
    this.tempSelectedItems.set(this.selectedItems());
    super.open();
  }

  resetControl(): void {
    if (this.field.isDisabled()) return;
    this.searchControl.reset();
    this.apply([]);
  }

  protected override show(items: readonly T[] | null): void {
    this.selectedItems.set(items ?? []);
  }

  protected toggle(item: T): void {
    this.tempSelectedItems.update((items) =>
      this.tickedNames().has(this.nameOf(item)) ? this.without(item, items) : [...items, item],
    );
  }

  protected confirm(): void {
    this.apply(this.tempSelectedItems());
    this.isOpen.set(false);
  }

  protected remove(item: T): void {
    this.apply(this.without(item, this.selectedItems()));
  }

  private without(item: T, items: readonly T[]): readonly T[] {
    return items.filter((other) => this.nameOf(other) !== this.nameOf(item));
  }

  private apply(items: readonly T[]): void {
    this.selectedItems.set(items);
    this.field.touch();
    this.field.report(items);
    this.vyloChange.emit(items);
  }
}
