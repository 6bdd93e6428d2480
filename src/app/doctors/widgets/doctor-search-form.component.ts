import {
  ChangeDetectionStrategy,
  Component,
  type OnInit,
  booleanAttribute,
  computed,
  input,
  output,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { isEqual } from '@vylo/core/store/is-equal';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { TypeaheadLocationComponent } from '@vylo/ui/pickers/typeahead-location.component';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import { map } from 'rxjs/operators';
import { injectDoctorOffers } from '../public/doctor-offers';
import {
  DEFAULT_DOCTOR_SEARCH_FORM,
  type DoctorSearchFilterOptions,
  type DoctorSearchForm,
  type Specialty,
} from '../public/doctor-search';
import { emptySearchFormValidator } from '../public/doctor-search-form';
import { findSpecialties } from '../public/find-specialties';

type Key = keyof DoctorSearchForm;
const KEYS = Object.keys(DEFAULT_DOCTOR_SEARCH_FORM) as Key[];
const { trimmedMinLength, whitespace, noAngleBrackets } = FormValidators;

/** What kind of doctor or practice the user looks for. It begins with what its inputs hold at the start. */
@Component({
  selector: 'vylo-doctor-search-form',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    InputComponent,
    ReactiveFormsModule,
    TypeaheadComponent,
    TypeaheadLocationComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-search-form.component.html',
  styles: `
    .link {
      display: block;
      margin: 0 auto;
    }
  `,
  host: { class: 'stack' },
})
export class DoctorSearchFormComponent implements OnInit {
  private readonly offers = injectDoctorOffers();
  protected readonly texts = injectTexts();
  protected readonly findSpecialties = findSpecialties;

  readonly specialities = input<readonly Specialty[] | null>([]);
  /** What the user cannot change. */
  readonly preset = input<Partial<DoctorSearchForm>>();
  /** The search that runs already: only another one can be sent. */
  readonly searchForm = input<DoctorSearchForm>();
  readonly filterOptions = input<DoctorSearchFilterOptions>();
  readonly allowEmptyFormSearch = input(false, { transform: booleanAttribute });

  readonly searchSubmit = output<DoctorSearchForm>();

  protected readonly form = new FormGroup({
    name: new FormControl('', {
      nonNullable: true,
      validators: [trimmedMinLength(3), whitespace, noAngleBrackets],
    }),
    speciality: new FormControl<DoctorSearchForm['speciality']>(null),
    location: new FormControl<DoctorSearchForm['location']>(null),
    bookable: new FormControl(false, { nonNullable: true }),
    connectable: new FormControl(false, { nonNullable: true }),
    medicalMessage: new FormControl(false, { nonNullable: true }),
  });
  private readonly value = toSignal(this.form.valueChanges.pipe(map(() => this.form.getRawValue())));

  protected readonly isShown = computed((): Record<Key, boolean> => {
    const options = this.filterOptions() ?? {};
    const offers = this.offers();
    return {
      name: !options.hideName,
      speciality: !options.hideSpeciality && this.specialities() !== null,
      location: !options.hideLocation,
      bookable: !options.hideBookableFilters && offers.booking,
      connectable: !options.hideSharingFilters && offers.documentSharing,
      medicalMessage: !options.hideMessageFilters && offers.medicalMessage,
    };
  });
  protected readonly isUnchanged = computed(() => isEqual(this.value(), this.searchForm()));

  ngOnInit(): void {
    const preset = this.preset() ?? {};
    if (!this.allowEmptyFormSearch()) this.form.addValidators(emptySearchFormValidator);
    // Nobody could mend what is not shown.
    if (!this.isShown().name) this.form.controls.name.clearValidators();
    for (const key of KEYS) if (preset[key]) this.form.controls[key].disable();
    this.form.setValue({ ...DEFAULT_DOCTOR_SEARCH_FORM, ...preset, ...this.searchForm() });
  }

  /** What cannot be seen stays as it is. */
  protected reset(): void {
    const current = this.form.getRawValue();
    const hidden = KEYS.filter((key) => !this.isShown()[key]).map((key) => [key, current[key]]);
    this.form.reset({ ...DEFAULT_DOCTOR_SEARCH_FORM, ...this.preset(), ...Object.fromEntries(hidden) });
  }

  protected search(): void {
    if (this.form.valid && !this.isUnchanged()) this.searchSubmit.emit(this.form.getRawValue());
  }
}
