import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { HitsComponent } from '@vylo/ui/lists/hits.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { LexikonEntriesComponent, type LexikonEntryClick } from '../shared/lexikon-entries.component';
import { trackSearch } from '../shared/track-search';
import { LexikonActions } from './lexikon.actions';
import { selectHausmittelByTerm } from './lexikon.store';

/** The home remedies that a search finds; without a term, all. */
@Component({
  selector: 'vylo-hausmittel-results',
  imports: [
    EmergencyLineComponent,
    HitsComponent,
    LoadingPaneComponent,
    LexikonEntriesComponent,
    NoContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-hits [count]="term() ? remedies().data?.length : undefined" [term]="term()" />
    <vylo-loading-pane skeleton="navigation" [requestState]="remedies()" (retry)="retry()">
      @if (remedies().data?.length) {
        <vylo-lexikon-entries
          entryLink="/lexikon/hausmittel"
          [entries]="remedies().data ?? []"
          (itemClicked)="track($event)"
        />
      } @else {
        <vylo-no-content
          icon="vylo-feature-home-remedies-l"
          [title]="texts().common.messages.noSearchResults"
          [text]="texts().lexikon.hausmittel.noSearchResults"
        >
          <vylo-emergency-line text="nothingFound" />
        </vylo-no-content>
      }
    </vylo-loading-pane>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class HausmittelResultsComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  readonly term = input.required<string>();

  private readonly found = computed(() => this.store.selectSignal(selectHausmittelByTerm(this.term())));
  protected readonly remedies = computed(() => this.found()());

  protected retry(): void {
    this.store.dispatch(LexikonActions.loadHausmittelList());
  }

  protected track({ entry, ...options }: LexikonEntryClick): void {
    const remedy = { entity_id: entry.id, entity_type: 'home_remedies' };
    trackSearch('home_remedy', 'search_result_select', options, [remedy]);
  }
}
