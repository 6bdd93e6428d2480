import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { back } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { SearchResultsComponent } from '@vylo/ui/lists/search-results.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { selectDoctors } from '../public/doctor-item.selectors';
import { selectSearch, selectSearchParams } from '../public/doctor-item.store';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { HealthProvider } from '../public/health-provider';
import { DoctorListItemCardComponent } from '../widgets/doctor-list-item-card.component';
import { injectOwnDoctorSearch } from './inject-own-doctor-search';

@Component({
  selector: 'vylo-doctor-list',
  imports: [DoctorListItemCardComponent, PageFrameComponent, ResultDirective, SearchResultsComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/doctor/search" [title]="texts().services.DOCTOR_SEARCH.title">
      <vylo-search-results
        icon="vylo-essential-doctor"
        mapLink="/doctor/list/map"
        [search]="search()"
        [notFoundText]="notFoundText()"
        (endReached)="loadMore()"
        (retry)="goBack()"
      >
        <vylo-doctor-list-item-card
          *vyloResult="let doctor of doctors(); let index = index"
          showAddress
          [doctor]="doctor"
          (cardClicked)="open(doctor, index + 1)"
        />
      </vylo-search-results>
    </vylo-page-frame>
  `,
})
export class DoctorListPage {
  private readonly store = inject(Store);
  private readonly ownSearch = injectOwnDoctorSearch();

  readonly ionViewWillEnter = this.ownSearch.enter;
  readonly ionViewWillLeave = this.ownSearch.leave;

  protected readonly texts = injectTexts();
  protected readonly doctors = this.store.selectSignal(selectDoctors);
  protected readonly search = this.store.selectSignal(selectSearch);
  private readonly params = this.store.selectSignal(selectSearchParams);
  /** Many write "eye doctor" where a name belongs. */
  protected readonly notFoundText = computed(() => {
    const { notFound, chooseSpecialty } = this.texts().doctor.messages;
    return this.params()?.specialties ? notFound : `${notFound} ${chooseSpecialty}`;
  });

  protected loadMore(): void {
    this.store.dispatch(DoctorItemActions.searchDoctorsNextPage());
  }

  /** To the form, which still holds what the user asked for. */
  protected goBack(): void {
    this.store.dispatch(back());
  }

  /** Positions count from 1. */
  protected open({ id }: HealthProvider, result_position: number): void {
    const results_total = this.search().data?.metadata.totalIncludingOmitted ?? null;
    trackUiEvent({
      element: null,
      schema: {
        trigger: 'select',
        label: 'doctor',
        component: 'search',
        component_event: 'search_result_select',
        options: { results_total, result_position },
      },
      businessObjects: [{ entity_id: id, entity_type: 'doctor' }],
    });
    this.store.dispatch(DoctorPageActions.doctorCardClicked({ doctorId: id }));
  }
}
