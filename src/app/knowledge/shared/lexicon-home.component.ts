import { Location, NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  type OnInit,
  TemplateRef,
  booleanAttribute,
  computed,
  contentChild,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { outputFromObservable, takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { auditTime, distinctUntilChanged, filter, map, tap } from 'rxjs/operators';

const FAVORITES = 'favorites';

/** Milliseconds. Whoever goes on typing gets new results that often. */
export const SEARCH_WINDOW = 500;

/**
 * Where a lexicon begins: a search over all of it, the common complaints, and what the user has marked.
 * The page brings a template for each, and calls `writeAddress` when it comes into view. Elements marked `besideSearch`
 * and `belowSearch` stay with the search field; whatever else it puts in here stands below complaints and bookmarks:
 *
 *   <vylo-lexicon-home #home address="/lexikon/hausmittel/home" firstTab="top" (searched)="search($event)" …>
 *     <ng-template #symptomsPane>…</ng-template>
 *     <ng-template #favoritesPane>…</ng-template>
 *     <ng-template #resultsPane>…</ng-template>
 *   </vylo-lexicon-home>
 */
@Component({
  selector: 'vylo-lexicon-home',
  imports: [
    IonContent,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    NgTemplateOutlet,
    PageToolbarComponent,
    ReactiveFormsModule,
    SearchbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './lexicon-home.component.html',
  styleUrl: './lexicon-home.component.scss',
})
export class LexiconHomeComponent implements OnInit {
  private readonly location = inject(Location);
  private readonly route = inject(ActivatedRoute);
  private readonly content = viewChild.required(IonContent);

  protected readonly texts = injectTexts();

  readonly title = input.required<string>();
  readonly placeholder = input.required<string>();
  /** How much the search has found. */
  readonly hits = input<number>();
  /** The page's address without the tab. */
  readonly address = input.required<string>();
  /** How the address calls the complaints. */
  readonly firstTab = input.required<string>();
  /** The page shows something of its own in place of the complaints. */
  readonly hideTabs = input(false, { transform: booleanAttribute });

  private readonly symptoms = contentChild.required('symptomsPane', { read: TemplateRef });
  private readonly favorites = contentChild.required('favoritesPane', { read: TemplateRef });
  protected readonly results = contentChild.required('resultsPane', { read: TemplateRef });

  protected readonly field = new FormControl('', { nonNullable: true });
  /** What stands in the search field. */
  readonly term = toSignal(this.field.valueChanges, { initialValue: '' });
  /** Of an emptied field: its results stay, out of sight. */
  readonly lastTerm = linkedSignal<string, string>({
    source: this.term,
    computation: (term, previous) => term || (previous?.value ?? ''),
  });
  readonly searched = outputFromObservable(
    this.field.valueChanges.pipe(
      auditTime(SEARCH_WINDOW),
      tap(() => void this.content().scrollToTop(100)),
    ),
  );

  protected readonly hasFocus = signal(false);
  /** The search began on another page, to which back leads until the field has been emptied. */
  protected readonly isFromElsewhere = signal(false);
  /** The text that the address brought along, while it stands in the field unchanged. */
  readonly broughtAlong = signal<string | null>(null);

  private readonly chosenTab = signal<unknown>(this.route.snapshot.params['tab']);
  /** Guests have no bookmarks. */
  protected readonly hasFavorites = inject(Store).selectSignal(selectIsLoggedIn);
  protected readonly tab = computed(() =>
    this.chosenTab() === FAVORITES && this.hasFavorites() ? FAVORITES : this.firstTab(),
  );

  /** While nobody searches. */
  protected readonly shown = computed(() =>
    this.tab() === FAVORITES && !this.hideTabs() ? this.favorites() : this.symptoms(),
  );

  private readonly searchOfAddress$ = this.route.queryParams.pipe(
    map(({ search }) => search as unknown),
    filter((search) => typeof search === 'string' && search !== ''),
    // Each return to the page hands over the same address again.
    distinctUntilChanged(),
    takeUntilDestroyed(),
  );

  constructor() {
    this.field.valueChanges.pipe(takeUntilDestroyed()).subscribe((term) => this.follow(term));
  }

  /** From now on the page hears of searches. */
  ngOnInit(): void {
    this.searchOfAddress$.subscribe((search) => this.takeOver(String(search)));
  }

  /** As if the user had typed it. */
  searchFor(text: string): void {
    this.field.setValue(text);
  }

  /** Back to the complaints. */
  startOver(): void {
    this.chosenTab.set(this.firstTab());
    this.clear();
  }

  protected clear(): void {
    this.field.setValue('');
  }

  protected chooseTab(tab: unknown): void {
    this.chosenTab.set(tab);
    this.writeAddress();
  }

  private takeOver(search: string): void {
    this.broughtAlong.set(search);
    this.isFromElsewhere.set(true);
    this.field.setValue(search);
  }

  private follow(term: string): void {
    if (term === '') this.isFromElsewhere.set(false);
    if (this.broughtAlong() === null || term === this.broughtAlong()) return;
    this.broughtAlong.set(null);
    this.writeAddress();
  }

  /**
   * Without a step in the history, so that back leaves the page. The router does not hear of it, and names the old
   * address when it comes back here: so the page writes it on each entry.
   */
  writeAddress(): void {
    const query = this.broughtAlong() === null ? {} : this.route.snapshot.queryParams;
    const text = new URLSearchParams(query).toString();
    this.location.replaceState(`${this.address()}/${this.tab()}`, text, this.location.getState());
  }
}
