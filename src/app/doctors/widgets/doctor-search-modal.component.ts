import {
  ChangeDetectionStrategy,
  Component,
  type OnInit,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { SearchResultsComponent } from '@vylo/ui/lists/search-results.component';
import { debounceTime, distinctUntilChanged, filter, map } from 'rxjs/operators';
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

/** Milliseconds. Who still types asks for nothing yet. */
const PAUSE = 300;
const SHORTEST_NAME = 3;

/** The user's own doctors, and the search for all others. Closes with the one that was tapped. */
@Component({
  selector: 'vylo-doctor-search-modal',
  imports: [
    ButtonComponent,
    ChipComponent,
    DoctorListItemCardComponent,
    GatekeeperInfoComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    MyDoctorsListComponent,
    ReactiveFormsModule,
    ResultDirective,
    SearchResultsComponent,
    SearchbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-search-modal.component.html',
  styles: `
    .search {
      display: flex;
      align-items: center;
      gap: var(--vylo-space-xs);
    }

    vylo-searchbar {
      flex: 1;
      min-width: 0;
    }

    .search vylo-button {
      margin: 0;
    }

    .filters {
      margin-bottom: calc(-1 * var(--vylo-space-m));
    }
  `,
})
export class DoctorSearchModalComponent implements OnInit {
  private readonly content = viewChild.required(IonContent);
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

  protected readonly name = new FormControl('', { nonNullable: true });
  protected readonly hasFamilyPractice = computed(() => Boolean(this.insurance()?.gkProviderId));

  constructor() {
    this.name.valueChanges
      .pipe(
        map((name) => name.trim()),
        distinctUntilChanged(),
        debounceTime(PAUSE),
        filter((name) => name === '' || name.length >= SHORTEST_NAME),
        takeUntilDestroyed(),
      )
      .subscribe((name) => this.update({ name }));
  }

  ngOnInit(): void {
    const preset = this.preset();
    this.name.setValue(preset?.name ?? '', { emitEvent: false });
    this.store.dispatch(
      DoctorItemActions.doctorSearchModalOpened({ preset, searchType: this.searchType() ?? null }),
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
        void this.content().scrollToTop(200);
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

  private update(searchForm: Partial<DoctorSearchForm>): void {
    this.store.dispatch(DoctorItemActions.searchFormUpdated({ searchForm }));
  }
}
