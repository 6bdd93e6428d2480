import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { Store } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { type PagedResult, isLastPage } from '@vylo/core/request/page';
import type { RequestState } from '@vylo/core/request/request-state';
import { goWithoutAnimation } from '@vylo/core/store/core.actions';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { GoogleMapWrapperComponent } from './google-map-wrapper.component';
import { type PlacedResult, groupByPlace } from './group-by-place';
import { PlaceResultsComponent } from './place-results.component';
import { SheetHandleComponent } from './sheet-handle.component';

/**
 * What a search has found, on a map. Below it stands how much that is, and what there is at the place that was tapped.
 * Takes a template with `vyloResult` for the cards.
 */
@Component({
  selector: 'vylo-results-map',
  imports: [
    ButtonComponent,
    GoogleMapWrapperComponent,
    PlaceResultsComponent,
    PlaceholderPipe,
    RouterLink,
    SheetHandleComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './results-map.component.html',
  styleUrl: './results-map.component.scss',
})
export class ResultsMapComponent {
  private readonly store = inject(Store);
  private readonly map = viewChild.required(GoogleMapWrapperComponent);
  protected readonly texts = injectTexts();
  protected readonly result = contentChild.required<ResultDirective<PlacedResult>>(ResultDirective);

  /** Of the last page. */
  readonly search = input.required<RequestState<PagedResult | null>>();
  /** The address of the search form. */
  readonly searchLink = input.required<string>();
  /** The address of the same results in a list, which takes the place of this page in the history. */
  readonly listLink = input.required<string>();
  readonly currentLocation = input<{ lat: number; lon: number } | null>();

  readonly moreClicked = output();

  protected readonly isReady = signal(false);
  protected readonly places = computed(() => groupByPlace(this.result().vyloResultOf()));
  private readonly chosenId = signal<string | null>(null);
  protected readonly chosen = computed(() => this.places().filter(({ id }) => id === this.chosenId()));

  /** On Android sheets have none. */
  protected readonly hasHandle = inject(PLATFORM) !== 'android';
  protected readonly isRaised = signal(true);

  protected readonly hasMore = computed(
    () => !this.search().loading && !isLastPage(this.search().data?.page),
  );
  protected readonly isCutOff = computed(
    () => !this.hasMore() && this.search().success && (this.search().data?.metadata.omittedResults ?? 0) > 0,
  );

  protected showList(): void {
    this.store.dispatch(goWithoutAnimation({ path: [this.listLink()], extras: { replaceUrl: true } }));
  }

  protected choose(id: string): void {
    this.chosenId.set(id);
    this.isRaised.set(true);
  }

  protected leavePlace(): void {
    this.chosenId.set(null);
    void this.map().clearSelectedMarker();
  }
}
