import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { ResultsMapComponent } from '@vylo/ui/map/results-map.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { selectDoctors } from '../public/doctor-item.selectors';
import { selectCurrentLocation, selectSearch } from '../public/doctor-item.store';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { HealthProvider } from '../public/health-provider';
import { DoctorListItemCardComponent } from '../widgets/doctor-list-item-card.component';
import { injectOwnDoctorSearch } from './inject-own-doctor-search';

/** The same results as the list. */
@Component({
  selector: 'vylo-doctor-list-map',
  imports: [
    DoctorListItemCardComponent,
    IonContent,
    PageToolbarComponent,
    ResultDirective,
    ResultsMapComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/doctor/search" [title]="texts().services.DOCTOR_SEARCH.title" />
    <ion-content [scrollY]="false">
      <vylo-results-map
        searchLink="/doctor/search"
        listLink="/doctor/list"
        [search]="search()"
        [currentLocation]="currentLocation()"
        (moreClicked)="loadMore()"
      >
        <vylo-doctor-list-item-card
          *vyloResult="let doctor of doctors()"
          showAddress
          [doctor]="doctor"
          (cardClicked)="open($event)"
        />
      </vylo-results-map>
    </ion-content>
  `,
})
export class DoctorListMapPage {
  private readonly store = inject(Store);
  private readonly ownSearch = injectOwnDoctorSearch();

  readonly ionViewWillEnter = this.ownSearch.enter;
  readonly ionViewWillLeave = this.ownSearch.leave;

  protected readonly texts = injectTexts();
  protected readonly currentLocation = this.store.selectSignal(selectCurrentLocation);
  protected readonly doctors = this.store.selectSignal(selectDoctors);
  protected readonly search = this.store.selectSignal(selectSearch);

  protected loadMore(): void {
    this.store.dispatch(DoctorItemActions.searchMoreDoctorsOnMap());
  }

  protected open({ id }: HealthProvider): void {
    this.store.dispatch(DoctorPageActions.doctorCardClicked({ doctorId: id }));
  }
}
