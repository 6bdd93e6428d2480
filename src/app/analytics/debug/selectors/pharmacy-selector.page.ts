import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Pharmacy } from '@vylo/pharmacy/public/pharmacy';
import type { PharmacySearchForm } from '@vylo/pharmacy/public/pharmacy-search';
import { getServiceLabel } from '@vylo/pharmacy/public/pharmacy-search-form';
import { pharmacyServiceCategories } from '@vylo/pharmacy/public/pharmacy-service-catalogue';
import { PharmacySearchFormComponent } from '@vylo/pharmacy/widgets/pharmacy-search-form.component';
import { PharmacySelectorComponent } from '@vylo/pharmacy/widgets/pharmacy-selector.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { RadioGroupComponent, type RadioOption } from '@vylo/ui/choices/radio-group.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** Keys of services. */
const BOOKABLE = [
  'vaccinationFlu',
  'vaccinationCovid',
  'vaccinationTetanus',
  'vaccinationTbe',
  'vaccinationShingles',
  'heartCheck',
  'diabetesCheck',
  'allergyCheck',
];

@Component({
  selector: 'vylo-debug-pharmacy-selector',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    IonContent,
    PageToolbarComponent,
    PharmacySearchFormComponent,
    PharmacySelectorComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-selector.page.html',
})
export class DebugPharmacySelectorPage {
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();

  protected readonly pharmacy = new FormControl<Pharmacy | null>(null);
  protected readonly options = inject(NonNullableFormBuilder).group({
    hideLocation: [false],
    hideOpenNow: [false],
    hideServices: [false],
  });
  protected readonly filterOptions = toSignal(this.options.valueChanges, {
    initialValue: this.options.value,
  });
  protected readonly preset = signal<Partial<PharmacySearchForm> | null>(null);
  protected readonly bookableService = signal<string | null>(null);
  protected readonly services = computed(() =>
    pharmacyServiceCategories
      .filter(({ key }) => BOOKABLE.includes(key))
      .map(({ key, value }): RadioOption<string> => ({
        label: getServiceLabel(value, this.texts()),
        value: key,
      })),
  );

  protected setPreset(preset: PharmacySearchForm): void {
    this.preset.set(preset);
    void this.notify.notifySuccess('Preset updated');
  }

  protected clearPreset(): void {
    this.preset.set(null);
    this.bookableService.set(null);
    void this.notify.notifySuccess('Preset cleared');
  }

  protected setBookableService(service: unknown): void {
    const key = String(service);
    this.bookableService.set(key);
    this.preset.update((preset) => ({ ...preset, onlineBookable: true, services: { [key]: true } }));
  }
}
