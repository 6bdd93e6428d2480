import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { CountrySelectorComponent } from '@vylo/ui/pickers/country-selector.component';
import { TypeaheadMultiselectComponent } from '@vylo/ui/pickers/typeahead-multiselect.component';
import { type Country, TripType } from '../../public/vaccination-consultation';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectTrip } from '../../public/vaccination-consultation.store';
import { ConsultationPageComponent } from './consultation-page.component';
import { fillFrom } from './question-forms';
import { QuestionsIntroComponent } from './questions-intro.component';

interface TripTypeItem {
  type: TripType;
  label: string;
}

/** Where the user travels, when, and how. */
@Component({
  selector: 'vylo-vaccination-consultation-trip',
  imports: [
    ConsultationPageComponent,
    CountrySelectorComponent,
    DateComponent,
    InputComponent,
    QuestionsIntroComponent,
    ReactiveFormsModule,
    TypeaheadMultiselectComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().vaccination.consultation.trip;
    <vylo-consultation-page
      [heading]="words.title"
      defaultHref="/vaccination/consultation/intent"
      [isIncomplete]="form.invalid"
      (next)="goOn()"
    >
      <form class="stack" [formGroup]="form">
        <vylo-questions-intro />
        <vylo-country-selector
          formControlName="countries"
          [title]="texts().common.form.label.country"
          [label]="words.whichCountry"
          [placeholder]="texts().common.form.placeholder.typeOrSelect"
        />
        <vylo-date
          formControlName="tripStart"
          [label]="words.tripStart"
          [placeholder]="texts().common.form.placeholder.birthdate"
        />
        <vylo-input
          type="number"
          formControlName="days"
          [label]="words.howManyDays"
          [placeholder]="words.howManyDaysPlaceholder"
        />
        <vylo-typeahead-multiselect
          formControlName="tripTypes"
          itemNameKey="label"
          [items]="tripTypes()"
          [title]="words.typeOfTrip"
          [label]="words.tripType"
          [placeholder]="words.tripTypePlaceholder"
          [isResetIconVisible]="false"
          [isSearchControlVisible]="false"
          [displaySelectedItemsAsTypeaheadValue]="false"
        />
      </form>
    </vylo-consultation-page>
  `,
})
export class VaccinationTripPage {
  private readonly store = inject(Store);
  private readonly kept = this.store.selectSignal(selectTrip);

  protected readonly texts = injectTexts();
  protected readonly form = new FormGroup({
    countries: new FormControl<readonly Country[]>([], {
      nonNullable: true,
      validators: Validators.required,
    }),
    tripStart: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, FormValidators.isValidDate, FormValidators.isDateInFuture],
    }),
    days: new FormControl<number | null>(null, [
      Validators.required,
      Validators.min(1),
      Validators.max(365),
      FormValidators.isWholeNumber,
    ]),
    tripTypes: new FormControl<readonly TripTypeItem[]>([], {
      nonNullable: true,
      validators: Validators.required,
    }),
  });
  protected readonly tripTypes = computed((): TripTypeItem[] =>
    Object.values(TripType).map((type) => ({
      type,
      label: this.texts().vaccination.consultation.trip.types[type],
    })),
  );

  constructor() {
    const withLabels = computed(() => {
      const trip = this.kept();
      return { ...trip, tripTypes: this.tripTypes().filter(({ type }) => trip.tripTypes.includes(type)) };
    });
    fillFrom(this.form, withLabels);
  }

  protected goOn(): void {
    const { tripTypes, ...trip } = this.form.getRawValue();
    this.store.dispatch(
      VaccinationConsultationActions.setTrip({
        trip: { ...trip, tripTypes: tripTypes.map(({ type }) => type) },
      }),
    );
  }
}
