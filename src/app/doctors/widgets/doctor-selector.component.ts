import { ChangeDetectionStrategy, Component, computed, inject, input, model, output } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { injectChoiceModal } from '@vylo/ui/pickers/choice-modal';
import { PickerFieldComponent } from '@vylo/ui/pickers/picker-field.component';
import type {
  DoctorSearchFilterOptions,
  DoctorSearchForm,
  DoctorSearchType,
  Specialty,
} from '../public/doctor-search';
import type { HealthProvider } from '../public/health-provider';
import { MedicalMessageActions } from '../public/medical-message.actions';
import { getDoctorName } from '../public/provider-labels';
import { isMedicalMessageActive } from '../public/provider-rules';

/** Takes a doctor or practice into a form, from a search over all of them. */
@Component({
  selector: 'vylo-doctor-selector',
  imports: [PickerFieldComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-picker-field
      [label]="label() ?? texts().doctor.selector.label"
      [placeholder]="placeholder() ?? texts().doctor.selector.placeholder"
      [names]="name()"
      [isOpen]="modal.isOpen()"
      [isClearable]="selectedItem() !== null"
      (opened)="openModal()"
      (cleared)="choose(null)"
    />
  `,
  host: { class: 'stack' },
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class DoctorSelectorComponent {
  protected readonly modal = injectChoiceModal<HealthProvider>('modal_doctor_search', {
    load: async () => (await import('./doctor-search-modal.component')).DoctorSearchModalComponent,
  });
  private readonly store = inject(Store);
  private readonly field = inject<FieldControl<HealthProvider | null>>(FieldControl);
  protected readonly texts = injectTexts();

  readonly label = input<string>();
  readonly placeholder = input<string>();
  /** To choose from in the filter; all when absent. */
  readonly specialties = input<readonly Specialty[]>();
  /** What the search begins with and keeps. */
  readonly preset = input<Partial<DoctorSearchForm>>();
  readonly filterOptions = input<DoctorSearchFilterOptions>();
  /** Doctors and practices when absent. */
  readonly searchType = input<DoctorSearchType>();
  readonly selectedItem = model<HealthProvider | null>(null);

  readonly vyloChange = output<HealthProvider | null>();

  protected readonly name = computed(() => {
    const provider = this.selectedItem();
    return provider ? getDoctorName(provider) : '';
  });

  constructor() {
    this.field.written.subscribe((provider) => this.selectedItem.set(provider));
  }

  openModal(): void {
    this.modal.open(
      {
        label: this.label(),
        placeholder: this.placeholder(),
        specialties: this.specialties(),
        preset: this.preset(),
        filterOptions: this.filterOptions(),
        searchType: this.searchType(),
      },
      (provider) => this.take(provider),
    );
  }

  /** A practice that takes no messages from this user yet has to be asked first. */
  private take(provider: HealthProvider): void {
    const isActive = !this.preset()?.medicalMessage || isMedicalMessageActive(provider);
    this.choose(isActive ? provider : null);
    if (!isActive) {
      this.store.dispatch(
        MedicalMessageActions.providerForActivationSelected({ provider, originCompose: true }),
      );
    }
  }

  protected choose(provider: HealthProvider | null): void {
    this.selectedItem.set(provider);
    this.field.touch();
    this.field.report(provider);
    this.vyloChange.emit(provider);
  }
}
