import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { goWithoutAnimation } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { ResultsMapComponent } from '@vylo/ui/map/results-map.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { selectDoctors } from '../public/doctor-item.selectors';
import { selectCurrentLocation, selectSearch } from '../public/doctor-item.store';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { HealthProvider } from '../public/health-provider';
import { DoctorListItemCardComponent } from '../widgets/doctor-list-item-card.component';
import { injectOwnSearch } from './inject-own-search';

/** The same results as the list. Each takes the other's place in the history. */
@Component({
  selector: 'vylo-doctor-list-map',
  imports: [
    ButtonComponent,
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
        [search]="search()"
        [currentLocation]="currentLocation()"
        (moreClicked)="loadMore()"
        (mapFailed)="showList()"
      >
        <vylo-button
          size="small"
          type="secondary"
          expand="inline"
          icon="vylo-essential-list"
          [buttonText]="texts().common.map.showList"
          (buttonClick)="showList()"
        />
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
  private readonly ownSearch = injectOwnSearch();

  readonly ionViewWillEnter = this.ownSearch.enter;
  readonly ionViewWillLeave = this.ownSearch.leave;

  protected readonly texts = injectTexts();
  protected readonly currentLocation = this.store.selectSignal(selectCurrentLocation);
  protected readonly doctors = this.store.selectSignal(selectDoctors);
  protected readonly search = this.store.selectSignal(selectSearch);

  protected loadMore(): void {
    this.store.dispatch(DoctorItemActions.searchMoreDoctorsOnMap());
  }

  protected showList(): void {
    this.store.dispatch(goWithoutAnimation({ path: ['/doctor/list'], extras: { replaceUrl: true } }));
  }

  protected open({ id }: HealthProvider): void {
    this.store.dispatch(DoctorPageActions.doctorCardClicked({ doctorId: id }));
  }
}
