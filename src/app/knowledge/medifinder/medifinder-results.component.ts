import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectHideGenericsInfo } from '@vylo/profile/public/profile.selectors';
import { ListEndComponent } from '@vylo/ui/lists/list-end.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { trackSearch } from '../shared/track-search';
import { GenericsInfoComponent } from './generics-info.component';
import { MedicamentCardComponent } from './medicament-card.component';
import { MedifinderActions } from './medifinder.actions';
import {
  selectActiveFilters,
  selectHasReachedEndOfResults,
  selectMedicaments,
  selectSearchTerm,
} from './medifinder.selectors';

/** About costs. */
const HITS_BEFORE_ADVICE = 3;

/** What a search for medicines found. */
@Component({
  selector: 'vylo-medifinder-results',
  imports: [
    EmergencyLineComponent,
    GenericsInfoComponent,
    LoadingPaneComponent,
    ListEndComponent,
    MedicamentCardComponent,
    NoContentComponent,
    PlaceholderPipe,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medifinder-results.component.html',
  host: { class: 'stack' },
})
export class MedifinderResultsComponent {
  private readonly store = inject(Store);
  private readonly activeFilters = this.store.selectSignal(selectActiveFilters);
  private readonly isGenericsInfoHidden = this.store.selectSignal(selectHideGenericsInfo);
  private readonly searchTerm = this.store.selectSignal(selectSearchTerm);

  /** As the user typed it. */
  readonly searchedText = input.required<string>();

  protected readonly texts = injectTexts();
  protected readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  protected readonly medicaments = this.store.selectSignal(selectMedicaments);
  protected readonly hasReachedEnd = this.store.selectSignal(selectHasReachedEndOfResults);
  protected readonly isGenericsInfoShown = computed(
    () => !this.isGenericsInfoHidden() && !this.activeFilters().includes('preferenceInexpensive'),
  );

  /** First what was asked for. The list grows without an end below which the advice could stand. */
  protected readonly adviceAfter = computed(
    () => Math.min(HITS_BEFORE_ADVICE, this.medicaments().data?.content.length ?? 0) - 1,
  );

  protected searchAgain(): void {
    this.store.dispatch(MedifinderActions.searchMedicaments({ term: this.searchTerm() }));
  }

  protected loadNextPage(): void {
    this.store.dispatch(MedifinderActions.loadNextPage());
  }

  protected open(productNumber: number, position: number, total: number): void {
    trackSearch('medication', 'search_result_select', { results_total: total, result_position: position });
    this.store.dispatch(go({ path: ['/medifinder', productNumber] }));
  }
}
