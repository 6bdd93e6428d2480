import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectSearchForm } from '../public/doctor-item.store';
import type { DoctorSearchFilterOptions, DoctorSearchForm, Specialty } from '../public/doctor-search';
import { DoctorSearchFormComponent } from './doctor-search-form.component';

/** All criteria of the search but the name, which is typed above the results. */
@Component({
  selector: 'vylo-doctor-search-filter',
  imports: [DoctorSearchFormComponent, ModalToolbarComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-toolbar (closeClick)="close()" />
    <vylo-page-frame headless>
      <h1>{{ texts().dossier.searchAndFilters.filter }}</h1>
      <vylo-doctor-search-form
        allowEmptyFormSearch
        [specialities]="specialties()"
        [preset]="preset()"
        [searchForm]="searchForm()"
        [filterOptions]="shownFilters()"
        (searchSubmit)="apply($event)"
      />
    </vylo-page-frame>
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
