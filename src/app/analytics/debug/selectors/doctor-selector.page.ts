import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { type DoctorSearchForm, DoctorSearchType } from '@vylo/doctors/public/doctor-search';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { selectAllSpecialties } from '@vylo/doctors/public/specialty.selectors';
import { DoctorSearchFormComponent } from '@vylo/doctors/widgets/doctor-search-form.component';
import { DoctorSelectorComponent } from '@vylo/doctors/widgets/doctor-selector.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { RadioGroupComponent, type RadioOption } from '@vylo/ui/choices/radio-group.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { map } from 'rxjs/operators';

@Component({
  selector: 'vylo-debug-doctor-selector',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    DoctorSearchFormComponent,
    DoctorSelectorComponent,
    IonContent,
    PageToolbarComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-selector.page.html',
})
export class DebugDoctorSelectorPage {
  private readonly notify = inject(NotifyService);

  protected readonly specialties = inject(Store).selectSignal(selectAllSpecialties);
  protected readonly doctor = new FormControl<HealthProvider | null>(null);
  protected readonly searchTypes: RadioOption<DoctorSearchType>[] = [
    { label: 'Doctors', value: DoctorSearchType.DOCTOR },
    { label: 'Organisations', value: DoctorSearchType.ORGANIZATION },
  ];
  protected readonly searchType = signal<DoctorSearchType>(DoctorSearchType.ORGANIZATION);
  protected readonly options = inject(NonNullableFormBuilder).group({
    hideName: [{ value: true, disabled: true }],
    hideLocation: [false],
    hideSpeciality: [false],
    hideBookableFilters: [false],
    hideSharingFilters: [false],
    hideMessageFilters: [false],
  });
  protected readonly filterOptions = toSignal(
    this.options.valueChanges.pipe(map(() => this.options.getRawValue())),
    { initialValue: this.options.getRawValue() },
  );
  protected readonly preset = signal<DoctorSearchForm | null>(null);

  protected setSearchType(type: unknown): void {
    this.searchType.set(type as DoctorSearchType);
  }

  protected setPreset(preset: DoctorSearchForm | null): void {
    this.preset.set(preset);
    void this.notify.notifySuccess(preset ? 'Preset updated' : 'Preset cleared');
  }
}
