import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { LexiconHomeComponent } from '../shared/lexicon-home.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { LexikonEntriesComponent } from '../shared/lexikon-entries.component';
import type { TopSymptom } from '../shared/top-symptoms';
import { trackSearch } from '../shared/track-search';
import { type Complaint, complaintLabel } from './complaint-label';
import { HausmittelResultsComponent } from './hausmittel-results.component';
import { LexikonActions } from './lexikon.actions';
import { selectHausmittelFavorites, selectHausmittelTopSymptoms } from './lexikon.store';

/** Where the lexicon of home remedies begins. */
@Component({
  selector: 'vylo-lexikon-hausmittel',
  imports: [
    ButtonComponent,
    HausmittelResultsComponent,
    LexiconHomeComponent,
    LoadingPaneComponent,
    LexikonEntriesComponent,
    ListItemComponent,
    NoContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './hausmittel.page.html',
})
export class HausmittelPage {
  private readonly store = inject(Store);
  private readonly home = viewChild.required(LexiconHomeComponent);

  protected readonly texts = injectTexts();
  protected readonly topSymptoms = this.store.selectSignal(selectHausmittelTopSymptoms);
  protected readonly favorites = this.store.selectSignal(selectHausmittelFavorites);
  protected readonly label = complaintLabel;

  private startsOver = false;

  constructor() {
    // This page may still wait in the history, with the search that led to the remedy.
    inject(Actions)
      .pipe(ofType(LexikonActions.otherHausmittelWanted), takeUntilDestroyed())
      .subscribe(() => (this.startsOver = true));
  }

  ionViewWillEnter(): void {
    if (this.startsOver) this.home().startOver();
    this.startsOver = false;
    this.home().writeAddress();
    this.load();
  }

  protected load(): void {
    this.store.dispatch(LexikonActions.hausmittelPageEntered());
  }

  protected open({ hausmittelRef, key, name }: TopSymptom): void {
    const state: Complaint = { hausmittel: hausmittelRef, key, name };
    this.store.dispatch(go({ path: ['/lexikon/hausmittel/selection'], extras: { state } }));
  }

  protected trackTerm(term: string): void {
    this.store.dispatch(LexikonActions.searchHausmittelByTerm({ term }));
    if (term.length > 2) trackSearch('home_remedies', 'search_initiate', { search_text: 'condition_term' });
  }
}
