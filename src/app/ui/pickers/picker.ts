import {
  Directive,
  booleanAttribute,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl } from '@angular/forms';
import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { FieldControl } from '@vylo/ui/fields/field-control';

/** What a phone shows beside its keyboard. */
const FIRST_ROWS = 10;
/** Few enough to be drawn between two frames. */
const MORE_ROWS = 5;

/**
 * What all pickers have in common, whether they take one item or several: the items, the search among them, and the
 * sheet that shows them. `Value` is what the form gets.
 */
@Directive()
export abstract class Picker<T extends object, Value> {
  protected readonly field = inject<FieldControl<Value>>(FieldControl);
  protected readonly texts = injectTexts();

  /** Above the list. */
  readonly title = input<string>();
  readonly label = input<string>();
  readonly placeholder = input('');
  readonly itemNotFoundText = input<string>();
  readonly items = input<readonly T[] | null>();
  readonly itemNameKey = input.required<keyof T>();
  /** Items with true in this field stand before all others. */
  readonly itemPriorityKey = input<keyof T>();
  /** In place of the search for a part of the name. */
  readonly filterFunction = input<(searchText: string, items: readonly T[]) => readonly T[]>();
  readonly focusAfterOpen = input(true, { transform: booleanAttribute });
  readonly isResetIconVisible = input(true, { transform: booleanAttribute });

  readonly opened = output();

  readonly isOpen = signal(false);

  readonly searchControl = new FormControl('');
  private readonly searchText = toSignal(this.searchControl.valueChanges);
  private readonly normalizedNames = computed(() =>
    (this.items() ?? []).map((item) => normalizeForSearch(this.nameOf(item))),
  );

  private readonly filteredItems = computed(() => {
    const items = this.items() ?? [];
    const searchText = this.searchText()?.trim() ?? '';
    const filter = this.filterFunction();
    if (filter) return filter(searchText, items);
    const wanted = normalizeForSearch(searchText);
    return items.filter((_, index) => this.normalizedNames()[index]?.includes(wanted));
  });

  private readonly prioritizedItems = computed(() => {
    const items = this.filteredItems();
    const key = this.itemPriorityKey();
    if (!key) return items;
    return [...items.filter((item) => item[key] === true), ...items.filter((item) => item[key] !== true)];
  });

  /** Long lists are drawn as far as the user scrolls. A new search may use the rows that are there. */
  private readonly rowCount = linkedSignal<readonly T[], number>({
    source: this.prioritizedItems,
    computation: (_, previous) => {
      const drawn = Math.min(previous?.value ?? 0, previous?.source.length ?? 0);
      return Math.max(FIRST_ROWS, Math.min(drawn, 2 * FIRST_ROWS));
    },
  });
  /** None before there are items to search in. */
  readonly hits = computed(() => (this.items()?.length ? this.filteredItems().length : undefined));
  readonly hasMore = computed(() => this.rowCount() < this.prioritizedItems().length);
  readonly rows = computed(() => {
    const items = this.prioritizedItems().slice(0, this.rowCount());
    const key = this.itemPriorityKey();
    const hasPriority = (item: T | undefined) => key !== undefined && item?.[key] === true;
    return items.map((item, index) => ({
      item,
      name: this.nameOf(item),
      hasLineAbove: hasPriority(items[index - 1]) && !hasPriority(item),
    }));
  });

  constructor() {
    this.field.written.subscribe((value) => {
      this.searchControl.reset();
      this.show(value);
    });
  }

  open(): void {
    if (this.field.isDisabled()) return;
    this.isOpen.set(true);
    this.opened.emit();
  }

  /** Shows a value that the form has set. */
  protected abstract show(value: Value | null): void;

  protected nameOf(item: T | null): string {
    return String(item?.[this.itemNameKey()] ?? '');
  }

  drawMore(): void {
    this.rowCount.update((count) => count + MORE_ROWS);
  }
}
