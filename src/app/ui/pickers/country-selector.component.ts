import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { CountryService } from '@vylo/core/places/country.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { TypeaheadMultiselectComponent } from './typeahead-multiselect.component';
import { TypeaheadComponent } from './typeahead.component';

export interface Country {
  /** ISO 3166-1. */
  alpha2: string;
  /** In the user's language. */
  name: string;
}

type Choice = readonly Country[] | Country | null;

/** Takes one country or several. */
@Component({
  selector: 'vylo-country-selector',
  imports: [TypeaheadComponent, TypeaheadMultiselectComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (multiselect()) {
      <vylo-typeahead-multiselect
        itemNameKey="name"
        [items]="countries()"
        [title]="title()"
        [label]="heading()"
        [placeholder]="placeholder()"
        [itemNotFoundText]="texts().common.form.error.notValidItem"
        [isResetIconVisible]="false"
        [displaySelectedItemsAsTypeaheadValue]="false"
        [disabled]="field.isDisabled()"
        [selectedItems]="many()"
        (vyloChange)="choose($event)"
      />
    } @else {
      <vylo-typeahead
        itemNameKey="name"
        [items]="countries()"
        [title]="title()"
        [label]="heading()"
        [placeholder]="placeholder()"
        [itemNotFoundText]="texts().common.form.error.notValidItem"
        [disabled]="field.isDisabled()"
        [selectedItem]="one()"
        (vyloChange)="choose($event)"
      />
    }
  `,
  host: { class: 'stack' },
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class CountrySelectorComponent {
  private readonly countryNames = inject(CountryService);
  protected readonly field = inject<FieldControl<Choice>>(FieldControl);
  protected readonly texts = injectTexts();

  readonly title = input<string>();
  readonly label = input<string>();
  readonly placeholder = input('');
  readonly multiselect = input(true, { transform: booleanAttribute });

  readonly vyloChange = output<Choice>();

  /** The field inside knows nothing of the form. */
  protected readonly heading = computed(() =>
    this.label() && this.field.status().isRequired ? `${this.label()}\u00a0*` : this.label(),
  );
  private readonly chosen = signal<Choice>(null);
  protected readonly countries = computed(() =>
    Object.entries(this.countryNames.getNames()).map(([alpha2, name]): Country => ({ alpha2, name })),
  );
  protected readonly many = computed(() => {
    const chosen = this.chosen();
    return chosen && 'length' in chosen ? chosen : [];
  });
  protected readonly one = computed(() => {
    const chosen = this.chosen();
    return chosen && 'alpha2' in chosen ? chosen : null;
  });

  constructor() {
    this.field.written.subscribe((choice) => this.chosen.set(choice));
  }

  protected choose(choice: Choice): void {
    // The picker for one country also tells what it starts with.
    if (choice === this.chosen()) return;
    this.chosen.set(choice);
    this.field.touch();
    this.field.report(choice);
    this.vyloChange.emit(choice);
  }
}
