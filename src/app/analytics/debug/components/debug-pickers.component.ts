/*
 * Provides one reactive form with a control for each kind of picker, together with the options
 * that the insurer and city pickers can offer. The cities come from the store as a signal, the
 * insurers from a fixed import. The whole form can be switched off and on again, to see how
 * pickers look and behave when disabled.
 */
import { JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { type City, selectCities } from '@vylo/core/places/cities.store';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import { injectTexts } from '@vylo/core/texts/texts';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { DoctorSelectorComponent } from '@vylo/doctors/widgets/doctor-selector.component';
import type { Pharmacy } from '@vylo/pharmacy/public/pharmacy';
import { PharmacySelectorComponent } from '@vylo/pharmacy/widgets/pharmacy-selector.component';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierSelectorComponent } from '@vylo/dossier/widgets/dossier-selector.component';
import { insurerOptions } from '@vylo/profile/public/insurer-registry';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { type Country, CountrySelectorComponent } from '@vylo/ui/pickers/country-selector.component';
import { TypeaheadLocationComponent } from '@vylo/ui/pickers/typeahead-location.component';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';

@Component({
  selector: 'vylo-debug-pickers',
  imports: [
    ButtonComponent,
    CountrySelectorComponent,
    DoctorSelectorComponent,
    PharmacySelectorComponent,
    DossierSelectorComponent,
    JsonPipe,
    ReactiveFormsModule,
    TypeaheadComponent,
    TypeaheadLocationComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-pickers.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugPickersComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly insurers = insurerOptions;
  protected readonly cities = this.store.selectSignal(selectCities);
  /**
   * The casts give the controls their full value types, as null or an empty array alone would be
   * inferred too narrowly. Being non-nullable, the controls return to these start values on a
   * reset, so countries goes back to Switzerland and not to null. Only insurer is required: it
   * starts as null, so the form is invalid until one is chosen.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    insurer: [null as { name: string } | null, Validators.required],
    place: [null as LocationSearchValue | null],
    countries: [[{ alpha2: 'CH', name: 'Schweiz' }] as readonly Country[]],
    city: [null as City | null],
    doctor: [null as HealthProvider | null],
    pharmacy: [null as Pharmacy | null],
    documents: [[] as readonly DossierItem[]],
  });

  protected readonly ownDocuments = ['UPLOADED_MEDICAL_DOCUMENT'] as const;

  protected toggleDisabled(): void {
    // A group counts as disabled only when all its controls are. With a single control disabled,
    // the first call therefore disables the rest and the second enables everything.
    if (this.form.disabled) this.form.enable();
    else this.form.disable();
  }
}
