import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { ResultsMapComponent } from '@vylo/ui/map/results-map.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectPharmacySearchResults } from '../public/pharmacy.selectors';
import { selectCurrentLocation, selectSearch } from '../public/pharmacy.store';
import { PharmacyListItemCardComponent } from '../widgets/pharmacy-list-item-card.component';
import { injectOwnPharmacySearch } from './inject-own-pharmacy-search';

/** The same results as the list. */
@Component({
  selector: 'vylo-pharmacy-list-map',
  imports: [
    IonContent,
    PageToolbarComponent,
    PharmacyListItemCardComponent,
    ResultDirective,
    ResultsMapComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/my-pharmacies/search" [title]="texts().services.PHARMACY_SEARCH.title" />
    <ion-content [scrollY]="false">
      <vylo-results-map
        searchLink="/my-pharmacies/search"
        listLink="/my-pharmacies/list"
        [search]="search()"
        [currentLocation]="currentLocation()"
        (moreClicked)="loadMore()"
      >
        <vylo-pharmacy-list-item-card
          *vyloResult="let pharmacy of pharmacies()"
          [pharmacy]="pharmacy"
          (cardClicked)="open($event)"
        />
      </vylo-results-map>
    </ion-content>
  `,
})
export class PharmacyListMapPage {
  private readonly store = inject(Store);
  private readonly ownSearch = injectOwnPharmacySearch();

  readonly ionViewWillEnter = this.ownSearch.enter;
  readonly ionViewWillLeave = this.ownSearch.leave;

  protected readonly texts = injectTexts();
  protected readonly currentLocation = this.store.selectSignal(selectCurrentLocation);
  protected readonly pharmacies = this.store.selectSignal(selectPharmacySearchResults);
  protected readonly search = this.store.selectSignal(selectSearch);

  protected loadMore(): void {
    this.store.dispatch(PharmacyActions.searchPharmacyNextPage());
  }

  protected open({ id }: Pharmacy): void {
    this.store.dispatch(PharmacyActions.pharmacyCardClicked({ pharmacyId: id }));
  }
}
