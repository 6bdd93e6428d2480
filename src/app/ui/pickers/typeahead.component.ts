import { type AfterContentInit, ChangeDetectionStrategy, Component, model, output } from '@angular/core';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { Picker } from './picker';
import { PickerFieldComponent } from './picker-field.component';
import { PickerSheetComponent } from './picker-sheet.component';

/** Takes one item from a list too long for radio buttons. What is projected stands above the list. */
@Component({
  selector: 'vylo-typeahead',
  imports: [ListItemComponent, PickerFieldComponent, PickerSheetComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './typeahead.component.html',
  styleUrl: './picker-list.scss',
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class TypeaheadComponent<T extends object> extends Picker<T, T | null> implements AfterContentInit {
  readonly selectedItem = model<T | null>(null);

  /** Also tells what it starts with; null after a reset. */
  readonly vyloChange = output<T | null>();

  ngAfterContentInit(): void {
    this.vyloChange.emit(this.selectedItem());
  }

  onSelectItem(item: T): void {
    this.searchControl.reset();
    this.selectedItem.set(item);
    this.vyloChange.emit(item);
    this.field.touch();
    this.field.report(item);
    this.isOpen.set(false);
  }

  resetControl(): void {
    if (this.field.isDisabled()) return;
    this.field.control()?.reset(null);
    this.searchControl.reset();
    this.selectedItem.set(null);
    this.vyloChange.emit(null);
  }

  protected override show(item: T | null): void {
    this.selectedItem.set(item);
  }
}
