import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectSearchForm } from '../public/pharmacy.store';
import type { PharmacySearchFilterOptions, PharmacySearchForm } from '../public/pharmacy-search';
import { getTickedFilters } from '../public/pharmacy-search-form';
import { PharmacySearchFormComponent } from './pharmacy-search-form.component';

/** All criteria of the search but the name, which is typed above the results. */
@Component({
  selector: 'vylo-pharmacy-search-filter',
  imports: [ModalToolbarComponent, PageFrameComponent, PharmacySearchFormComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-toolbar (closeClick)="close()" />
    <vylo-page-frame headless>
      <h1>{{ texts().dossier.searchAndFilters.filter }}</h1>
      <vylo-pharmacy-search-form
        [preset]="preset()"
        [searchForm]="searchForm()"
        [filterOptions]="shownFilters()"
        (searchSubmit)="close($event)"
      />
    </vylo-page-frame>
  `,
})
export class PharmacySearchFilterComponent {
  private readonly modals = inject(ModalService);
  protected readonly texts = injectTexts();
  protected readonly searchForm = inject(Store).selectSignal(selectSearchForm);

  readonly preset = input<Partial<PharmacySearchForm>>();
  readonly filterOptions = input<PharmacySearchFilterOptions>();

  /** Who books for certain services has chosen them already. */
  protected readonly shownFilters = computed(() => {
    const preset = this.preset() ?? {};
    const hideServices = Boolean(preset.onlineBookable) && getTickedFilters(preset).length > 0;
    return { ...this.filterOptions(), hideName: true, hideServices };
  });

  protected close(searchForm?: PharmacySearchForm): void {
    void this.modals.dismissSilently('modal_pharmacy_search_filter', searchForm);
  }
}
