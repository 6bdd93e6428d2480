import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { back } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { SearchResultsComponent } from '@vylo/ui/lists/search-results.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectPharmacySearchResults } from '../public/pharmacy.selectors';
import { selectSearch } from '../public/pharmacy.store';
import { trackPharmacySearchResultSelect } from '../public/pharmacy-search-tracking';
import { PharmacyListItemCardComponent } from '../widgets/pharmacy-list-item-card.component';
import { injectOwnPharmacySearch } from './inject-own-pharmacy-search';

@Component({
  selector: 'vylo-pharmacy-search-result',
  imports: [PageFrameComponent, PharmacyListItemCardComponent, ResultDirective, SearchResultsComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/my-pharmacies/search"
      [title]="texts().services.PHARMACY_SEARCH.title"
    >
      <vylo-search-results
        icon="vylo-feature-pharmacy-search"
        mapLink="/my-pharmacies/list/map"
        [search]="search()"
        [notFoundText]="texts().wallet.prescription.pharmacy.search.messages.noSearchResults"
        (endReached)="loadMore()"
        (retry)="goBack()"
      >
        <vylo-pharmacy-list-item-card
          *vyloResult="let pharmacy of pharmacies(); let index = index"
          [pharmacy]="pharmacy"
          (cardClicked)="open(pharmacy, index + 1)"
        />
      </vylo-search-results>
    </vylo-page-frame>
  `,
})
export class PharmacySearchResultPage {
  private readonly store = inject(Store);
  private readonly ownSearch = injectOwnPharmacySearch();

  readonly ionViewWillEnter = this.ownSearch.enter;
  readonly ionViewWillLeave = this.ownSearch.leave;

  protected readonly texts = injectTexts();
  protected readonly pharmacies = this.store.selectSignal(selectPharmacySearchResults);
  protected readonly search = this.store.selectSignal(selectSearch);

  protected loadMore(): void {
    this.store.dispatch(PharmacyActions.searchPharmacyNextPage());
  }

  /** To the form, which still holds what the user asked for. */
  protected goBack(): void {
    this.store.dispatch(back());
  }

  /** Positions count from 1. */
  protected open(pharmacy: Pharmacy, result_position: number): void {
    const results_total = this.search().data?.page.totalElements ?? 0;
    trackPharmacySearchResultSelect({ pharmacy, result_position, results_total });
    this.store.dispatch(PharmacyActions.pharmacyCardClicked({ pharmacyId: pharmacy.id }));
  }
}
