import { ChangeDetectionStrategy, Component, computed, effect, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, FormRecord, ReactiveFormsModule } from '@angular/forms';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { TypeaheadLocationComponent } from '@vylo/ui/pickers/typeahead-location.component';
import { map } from 'rxjs/operators';
import { injectShownCategories } from '../public/pharmacy-offers';
import type { PharmacySearchFilterOptions, PharmacySearchForm } from '../public/pharmacy-search';
import {
  getServiceLabel,
  pharmacySearchFormNotEmptyValidator,
  toCompleteSearchForm,
} from '../public/pharmacy-search-form';
import { pharmacyServiceCategories } from '../public/pharmacy-service-catalogue';

const { trimmedMinLength, whitespace, noAngleBrackets } = FormValidators;
const newBox = () => new FormControl(false, { nonNullable: true });

/** What kind of pharmacy the user looks for. */
@Component({
  selector: 'vylo-pharmacy-search-form',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    InputComponent,
    ReactiveFormsModule,
    TypeaheadLocationComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-search-form.component.html',
  styles: `
    .link {
      display: block;
      margin: 0 auto;
    }
  `,
  host: { class: 'stack' },
})
export class PharmacySearchFormComponent {
  private readonly categories = injectShownCategories();
  protected readonly texts = injectTexts();

  /** What the user cannot change. */
  readonly preset = input<Partial<PharmacySearchForm>>();
  /** What it begins with; with another one it begins again. */
  readonly searchForm = input<Partial<PharmacySearchForm>>();
  readonly filterOptions = input<PharmacySearchFilterOptions>({});

  readonly searchSubmit = output<PharmacySearchForm>();

  protected readonly form = new FormGroup(
    {
      name: new FormControl('', {
        nonNullable: true,
        validators: [trimmedMinLength(3), whitespace, noAngleBrackets],
      }),
      location: new FormControl<PharmacySearchForm['location']>(null),
      openNow: newBox(),
      onlineBookable: new FormControl<true | null>(null),
      services: new FormRecord(
        Object.fromEntries(pharmacyServiceCategories.map(({ key }) => [key, newBox()])),
      ),
    },
    pharmacySearchFormNotEmptyValidator,
  );
  protected readonly isValid = toSignal(this.form.statusChanges.pipe(map(() => this.form.valid)));
  protected readonly services = computed(() =>
    this.categories().map(({ key, value, icon }) => ({
      key,
      icon,
      label: getServiceLabel(value, this.texts()),
    })),
  );

  constructor() {
    effect(() => {
      const preset = toCompleteSearchForm(this.preset());
      // Nobody could mend what is not shown.
      if (this.filterOptions().hideName) this.form.controls.name.clearValidators();
      this.form.reset(toCompleteSearchForm({ ...preset, ...this.searchForm() }));
      this.fix(preset);
    });
  }

  /** What cannot be seen stays as it is. */
  protected reset(): void {
    const { name, location, openNow, services } = this.form.getRawValue();
    const { hideName, hideLocation, hideOpenNow, hideServices } = this.filterOptions();
    this.form.reset({
      ...toCompleteSearchForm(this.preset()),
      ...(hideName && { name }),
      ...(hideLocation && { location }),
      ...(hideOpenNow && { openNow }),
      ...(hideServices && { services }),
    });
  }

  protected search(): void {
    if (this.form.valid) this.searchSubmit.emit(this.form.getRawValue());
  }

  private fix(preset: PharmacySearchForm): void {
    const { name, openNow, onlineBookable, services } = this.form.controls;
    const fixed = [
      preset.name && name,
      preset.openNow && openNow,
      preset.onlineBookable && onlineBookable,
      ...Object.entries(services.controls).map(([key, box]) => preset.services[key] && box),
    ];
    this.form.enable();
    for (const control of fixed) if (control) control.disable();
  }
}
