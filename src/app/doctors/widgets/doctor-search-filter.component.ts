import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { selectSearchForm } from '../public/doctor-item.store';
import type { DoctorSearchFilterOptions, DoctorSearchForm, Specialty } from '../public/doctor-search';
import { DoctorSearchFormComponent } from './doctor-search-form.component';

/** All criteria of the search but the name, which is typed above the results. */
@Component({
  selector: 'vylo-doctor-search-filter',
  imports: [
    ButtonComponent,
    DoctorSearchFormComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>{{ texts().dossier.searchAndFilters.filter }}</ion-title>
        <ion-buttons slot="end">
          <vylo-button
            iconOnly
            type="transparent"
            icon="vylo-essential-close"
            [buttonText]="texts().common.actions.close"
            (buttonClick)="close()"
          />
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <main class="flex-layout">
        <vylo-doctor-search-form
          allowEmptyFormSearch
          [specialities]="specialties()"
          [preset]="preset()"
          [searchForm]="searchForm()"
          [filterOptions]="shownFilters()"
          (searchSubmit)="apply($event)"
        />
      </main>
    </ion-content>
  `,
})
export class DoctorSearchFilterComponent {
  private readonly modals = inject(ModalService);
  protected readonly texts = injectTexts();
  protected readonly searchForm = inject(Store).selectSignal(selectSearchForm);

  readonly specialties = input.required<readonly Specialty[]>();
  readonly preset = input<Partial<DoctorSearchForm>>();
  readonly filterOptions = input<DoctorSearchFilterOptions>();

  protected readonly shownFilters = computed(() => ({ ...this.filterOptions(), hideName: true }));

  /** The name may have changed since the form began. */
  protected apply(searchForm: DoctorSearchForm): void {
    this.close({ ...searchForm, name: this.searchForm().name });
  }

  protected close(searchForm?: DoctorSearchForm): void {
    void this.modals.dismissSilently('modal_doctor_search_filter', searchForm);
  }
}
