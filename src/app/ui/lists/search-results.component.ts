import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { type PagedResult, isLastPage } from '@vylo/core/request/page';
import type { RequestState } from '@vylo/core/request/request-state';
import { goWithoutAnimation } from '@vylo/core/store/core.actions';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { HitsComponent } from './hits.component';
import { ListEndComponent } from './list-end.component';
import { ResultDirective } from './result.directive';
import { toPieces } from './to-pieces';

/** More than a phone shows at once. */
const FIRST_CARDS = 10;
/** Few enough to be drawn between two frames. */
const MORE_CARDS = 5;

/** What a search has found, page by page. Takes a template with `vyloResult` for the cards. */
@Component({
  selector: 'vylo-search-results',
  imports: [
    ButtonComponent,
    HitsComponent,
    ListEndComponent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    NgTemplateOutlet,
    NoContentComponent,
    NoticeComponent,
    PlaceholderPipe,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './search-results.component.html',
  styleUrl: './search-results.component.scss',
})
export class SearchResultsComponent {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();
  protected readonly result = contentChild.required<ResultDirective<{ id: string }>>(ResultDirective);

  /** Of the last page. */
  readonly search = input.required<RequestState<PagedResult | null>>();
  readonly icon = input.required<IconName>();
  /** What to do when nothing was found. */
  readonly notFoundText = input.required<string>();
  /** The address of the same results on a map, which takes the place of this page in the history. */
  readonly mapLink = input<string>();

  /** The user is about to see the last result that is there. */
  readonly endReached = output();
  readonly retry = output();

  protected readonly results = computed(() => this.result().vyloResultOf());
  private readonly count = linkedSignal<number, number>({
    source: () => this.results().length,
    computation: (length, previous) => Math.max(FIRST_CARDS, Math.min(previous?.value ?? 0, length)),
  });
  protected readonly drawn = computed(() => toPieces(this.results().slice(0, this.count())));
  private readonly isAllDrawn = computed(() => this.count() >= this.results().length);

  /** What is there stays, whatever becomes of the next page. */
  protected readonly firstPage = computed(() => (this.results().length === 0 ? this.search() : undefined));

  /** Stays while the next page loads, so that the list does not jump. */
  protected readonly answer = linkedSignal<PagedResult | null, PagedResult | null>({
    source: () => this.search().data,
    computation: (answer, previous) => answer ?? previous?.value ?? null,
  });
  protected readonly total = computed(() => this.answer()?.metadata?.totalIncludingOmitted);
  protected readonly hits = computed(() => {
    if (this.results().length > 0) return this.total();
    return this.search().success ? 0 : undefined;
  });
  protected readonly hasMore = computed(
    () => !this.isAllDrawn() || !(this.search().loading || isLastPage(this.search().data?.page)),
  );
  protected readonly isCutOff = computed(
    () => !this.hasMore() && this.search().success && (this.search().data?.metadata.omittedResults ?? 0) > 0,
  );

  protected showMap(link: string): void {
    this.store.dispatch(goWithoutAnimation({ path: [link], extras: { replaceUrl: true } }));
  }

  protected goOn(): void {
    if (this.isAllDrawn()) this.endReached.emit();
    else this.count.update((count) => count + MORE_CARDS);
  }
}
