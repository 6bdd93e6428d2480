import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { RouterLink } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { LexiconHomeComponent } from '../shared/lexicon-home.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { LexikonEntriesComponent, type LexikonEntryClick } from '../shared/lexikon-entries.component';
import { trackSearch } from '../shared/track-search';
import { selectCommonSymptomsRequestState } from './common-symptom.store';
import {
  selectEntitiesRequestState,
  selectFavoriteMedicalConditions,
  selectSearchResultsRequestState,
} from './medical-condition-item.store';
import { MedicalConditionActions } from './medical-condition.actions';

/** Where the lexicon of conditions begins. */
@Component({
  selector: 'vylo-medical-condition-dashboard',
  imports: [
    ButtonComponent,
    EmergencyLineComponent,
    LexiconHomeComponent,
    LoadingPaneComponent,
    LexikonEntriesComponent,
    ListItemComponent,
    NoContentComponent,
    RouterLink,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medical-condition-dashboard.page.html',
})
export class MedicalConditionDashboardPage {
  private readonly store = inject(Store);
  private readonly home = viewChild.required(LexiconHomeComponent);

  protected readonly texts = injectTexts();
  protected readonly commonSymptoms = this.store.selectSignal(selectCommonSymptomsRequestState);
  protected readonly entities = this.store.selectSignal(selectEntitiesRequestState);
  protected readonly favorites = this.store.selectSignal(selectFavoriteMedicalConditions);
  protected readonly searchResults = this.store.selectSignal(selectSearchResultsRequestState);
  protected readonly showAll = signal(false);

  ionViewWillEnter(): void {
    this.home().writeAddress();
    this.store.dispatch(MedicalConditionPageActions.dashboardComponentLoaded());
  }

  protected retry(): void {
    this.store.dispatch(MedicalConditionPageActions.loadCommonSymptomsRetried());
  }

  protected search(term: string): void {
    this.store.dispatch(MedicalConditionActions.searchedByTerm({ term }));
  }

  protected trackResult({ entry, ...options }: LexikonEntryClick): void {
    const condition = { entity_id: entry.id, entity_type: 'medical_conditions' };
    trackSearch('medical_conditions', 'search_result_select', options, [condition]);
  }
}
