import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ListEndComponent } from '@vylo/ui/lists/list-end.component';

export interface LexikonEntry {
  id: string;
  title: string;
  subtitle?: string;
  imageUrl?: string;
}

export interface LexikonEntryClick {
  entry: LexikonEntry;
  /** Counted from 1. */
  result_position: number;
  results_total: number;
}

/** Cards drawn at once: more than a phone shows. */
const PIECE = 7;

/** The entries of a lexicon, one card each, that lead to their pages. */
@Component({
  selector: 'vylo-lexikon-entries',
  imports: [CardComponent, ListEndComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (title()) {
      <h1>{{ title() }}</h1>
    }
    @for (entry of drawn(); track entry.id) {
      <vylo-card
        [title]="entry.title"
        [subtitle]="entry.subtitle && escape(entry.subtitle)"
        [externalImage]="entry.imageUrl"
        (clickCard)="open(entry, $index + 1)"
      />
    }
    @if (drawn().length < entries().length) {
      <vylo-list-end (near)="drawMore()" />
    }
  `,
  host: { class: 'stack square-pictures' },
})
export class LexikonEntriesComponent {
  private readonly store = inject(Store);

  readonly title = input<string>();
  readonly entries = input.required<readonly LexikonEntry[]>();
  /** The address of the detail pages, to which the id is added. */
  readonly entryLink = input.required<string>();

  readonly itemClicked = output<LexikonEntryClick>();

  /** Stays when the entries come anew: who comes back finds the place that was left. */
  private readonly length = signal(PIECE);
  protected readonly drawn = computed(() => this.entries().slice(0, this.length()));
  protected readonly escape = escapeHtml;

  protected drawMore(): void {
    this.length.update((length) => length + PIECE);
  }

  protected open(entry: LexikonEntry, position: number): void {
    this.itemClicked.emit({ entry, result_position: position, results_total: this.entries().length });
    this.store.dispatch(go({ path: [this.entryLink(), entry.id] }));
  }
}
