import {
  ChangeDetectionStrategy,
  Component,
  type OnInit,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { SearchResultsComponent } from '@vylo/ui/lists/search-results.component';
import { SearchModalComponent } from '@vylo/ui/modals/search-modal.component';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { selectActiveFilters, selectDoctors, selectSearchMode } from '../public/doctor-item.selectors';
import { selectSearch } from '../public/doctor-item.store';
import type {
  DoctorSearchFilterOptions,
  DoctorSearchForm,
  DoctorSearchType,
  Specialty,
} from '../public/doctor-search';
import type { HealthProvider } from '../public/health-provider';
import { selectAllSpecialties } from '../public/specialty.selectors';
import { DoctorListItemCardComponent } from './doctor-list-item-card.component';
import { GatekeeperInfoComponent } from './gatekeeper-info.component';
import { MyDoctorsListComponent } from './my-doctors-list.component';

/** The user's own doctors, and the search for all others. Closes with the one that was tapped. */
@Component({
  selector: 'vylo-doctor-search-modal',
  imports: [
    DoctorListItemCardComponent,
    GatekeeperInfoComponent,
    MyDoctorsListComponent,
    ResultDirective,
    SearchModalComponent,
    SearchResultsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-search-modal.component.html',
})
export class DoctorSearchModalComponent implements OnInit {
  private readonly frame =
    viewChild.required<SearchModalComponent<keyof DoctorSearchForm>>(SearchModalComponent);
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly allSpecialties = this.store.selectSignal(selectAllSpecialties);

  protected readonly texts = injectTexts();
  protected readonly activeFilters = this.store.selectSignal(selectActiveFilters);
  protected readonly doctors = this.store.selectSignal(selectDoctors);
  protected readonly isSearching = this.store.selectSignal(selectSearchMode);
  protected readonly search = this.store.selectSignal(selectSearch);

  readonly label = input<string>();
  readonly placeholder = input<string>();
  readonly specialties = input<readonly Specialty[]>();
  readonly preset = input<Partial<DoctorSearchForm>>();
  readonly filterOptions = input<DoctorSearchFilterOptions>();
  readonly searchType = input<DoctorSearchType>();

  protected readonly hasFamilyPractice = computed(() => Boolean(this.insurance()?.gkProviderId));

  ngOnInit(): void {
    this.store.dispatch(
      DoctorItemActions.doctorSearchModalOpened({
        preset: this.preset(),
        searchType: this.searchType() ?? null,
      }),
    );
  }

  protected openFilter(): void {
    this.modals
      .openForResult<DoctorSearchForm>({
        id: 'modal_doctor_search_filter',
        component: {
          load: async () => (await import('./doctor-search-filter.component')).DoctorSearchFilterComponent,
        },
        componentProps: {
          specialties: this.specialties() ?? this.allSpecialties(),
          preset: this.preset(),
          filterOptions: this.filterOptions(),
        },
        priority: ModalPriority.BLOCKER,
        card: true,
        immediateResult: true,
      })
      .subscribe(({ data: searchForm }) => {
        this.frame().scrollToTop();
        if (searchForm) this.update(searchForm);
      });
  }

  protected removeFilter(key: keyof DoctorSearchForm): void {
    this.store.dispatch(DoctorItemActions.removeActiveFilter({ key }));
  }

  protected loadMore(): void {
    this.store.dispatch(DoctorItemActions.searchDoctorsNextPage());
  }

  protected retry(): void {
    this.store.dispatch(DoctorItemActions.retrySearchDoctorsClicked());
  }

  protected close(doctor?: HealthProvider): void {
    void this.modals.dismissSilently('modal_doctor_search', doctor);
  }

  protected update(searchForm: Partial<DoctorSearchForm>): void {
    this.store.dispatch(DoctorItemActions.searchFormUpdated({ searchForm }));
  }
}
