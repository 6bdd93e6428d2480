import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type OnInit,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { GeolocationService } from '@vylo/core/device/geolocation.service';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { requestLoading } from '@vylo/core/request/request-state';
import { notifyError } from '@vylo/core/store/core.actions';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { SearchResultsComponent } from '@vylo/ui/lists/search-results.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { SearchModalComponent } from '@vylo/ui/modals/search-modal.component';
import { ExplainedTitleComponent } from '@vylo/ui/notices/explained-title.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import {
  selectActivePharmacyFilterChips,
  selectPharmacySearchResults,
  selectSearchFormDiffersFromPreset,
} from '../public/pharmacy.selectors';
import { selectSearch } from '../public/pharmacy.store';
import type { PharmacySearchFilterOptions, PharmacySearchForm } from '../public/pharmacy-search';
import { trackPharmacySearchResultSelect } from '../public/pharmacy-search-tracking';
import { MyPharmaciesListComponent } from './my-pharmacies-list.component';
import { PharmacyListItemCardComponent } from './pharmacy-list-item-card.component';

/** Metres. */
const NEAR = 30_000;

/** The user's own pharmacies, those near the phone, and the search for all others. Closes with the one that was tapped. */
@Component({
  selector: 'vylo-pharmacy-search-modal',
  imports: [
    ExplainedTitleComponent,
    MyPharmaciesListComponent,
    NoContentComponent,
    PharmacyListItemCardComponent,
    ResultDirective,
    SearchModalComponent,
    SearchResultsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-search-modal.component.html',
})
export class PharmacySearchModalComponent implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly frame = viewChild.required<SearchModalComponent<string>>(SearchModalComponent);
  private readonly geolocation = inject(GeolocationService);
  private readonly modalHelper = inject(ModalHelperService);
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly request = this.store.selectSignal(selectSearch);

  protected readonly texts = injectTexts();
  protected readonly activeFilters = this.store.selectSignal(selectActivePharmacyFilterChips);
  protected readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  protected readonly isSearching = this.store.selectSignal(selectSearchFormDiffersFromPreset);
  protected readonly pharmacies = this.store.selectSignal(selectPharmacySearchResults);

  readonly preset = input<Partial<PharmacySearchForm>>();
  readonly filterOptions = input<PharmacySearchFilterOptions>();
  /** What it names can also be picked up. */
  readonly prescriptionId = input<string>();

  protected readonly position = signal<'awaited' | 'missing' | 'known'>('awaited');
  /** What is near is on its way as soon as the phone looks where it is. */
  protected readonly search = computed(() =>
    this.isSearching() || this.position() === 'known' ? this.request() : requestLoading(this.request()),
  );
  protected readonly notFoundText = computed(() => {
    const { noSearchResults, noSearchResultsPickupAlternative } =
      this.texts().wallet.prescription.pharmacy.search.messages;
    const id = this.prescriptionId();
    if (!this.isSearching()) return this.texts().pharmacy.selector.noNearestPharmacies;
    return id
      ? fillPlaceholders(noSearchResultsPickupAlternative, { prescriptionId: encodeURIComponent(id) })
      : noSearchResults;
  });

  ngOnInit(): void {
    this.store.dispatch(PharmacyActions.pharmacySearchModalOpened({ preset: this.preset() }));
    void this.begin();
  }

  protected async enableLocation(): Promise<void> {
    try {
      if (await this.geolocation.requestPermission()) await this.findNearest();
      else this.modalHelper.showPermissionSettings('LOCATION');
    } catch {
      if (this.destroyRef.destroyed) return;
      this.position.set('missing');
      this.store.dispatch(notifyError({ message: this.texts().common.error.noAccessToLocation }));
    }
  }

  protected openFilter(): void {
    this.modals
      .openForResult<PharmacySearchForm>({
        id: 'modal_pharmacy_search_filter',
        component: {
          load: async () =>
            (await import('./pharmacy-search-filter.component')).PharmacySearchFilterComponent,
        },
        componentProps: { preset: this.preset(), filterOptions: this.filterOptions() },
        priority: ModalPriority.BLOCKER,
        card: true,
        immediateResult: true,
      })
      .subscribe(({ data: searchForm }) => {
        this.frame().scrollToTop();
        if (searchForm) this.update(searchForm);
      });
  }

  protected update(searchForm: Partial<PharmacySearchForm>): void {
    this.store.dispatch(PharmacyActions.searchFormUpdated({ searchForm }));
  }

  protected removeFilter(key: string): void {
    this.store.dispatch(PharmacyActions.removeActiveFilter({ key }));
  }

  protected loadMore(): void {
    this.store.dispatch(PharmacyActions.searchPharmacyNextPage());
  }

  protected retry(): void {
    this.store.dispatch(PharmacyActions.retrySearchClicked());
  }

  protected choose(pharmacy: Pharmacy, index: number): void {
    trackPharmacySearchResultSelect({
      pharmacy,
      result_position: index + 1,
      results_total: this.request().data?.page.totalElements ?? 0,
    });
    this.close(pharmacy);
  }

  protected close(pharmacy?: Pharmacy): void {
    void this.modals.dismissSilently('modal_pharmacy_search', pharmacy);
  }

  /** Whoever does not tell where they are sees how to, and no error. */
  private async begin(): Promise<void> {
    try {
      if (await this.geolocation.isAllowed()) await this.findNearest();
      else this.position.set('missing');
    } catch {
      this.position.set('missing');
    }
  }

  private async findNearest(): Promise<void> {
    this.position.set('awaited');
    const here = await this.geolocation.currentPosition();
    if (this.destroyRef.destroyed) return;
    this.position.set('known');
    const location = { ...here, isCurrentLocation: true, radius: NEAR };
    this.store.dispatch(PharmacyActions.currentLocationUpdated({ location }));
  }
}
