import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { go, scanBarcode, scanBarcodeCancel } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { EyeCatcherButtonComponent } from '@vylo/onboarding/widgets/eye-catcher-button.component';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { timer } from 'rxjs';
import { debounce } from 'rxjs/operators';
import type { MedicamentsFilterKey } from '../public/medicament';
import { LexiconHomeComponent } from '../shared/lexicon-home.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { MedicamentCardComponent } from './medicament-card.component';
import { parseMedicamentsFilter } from './medicaments-filter';
import { MedifinderModalsService } from './medifinder-modals.service';
import { MedifinderResultsComponent } from './medifinder-results.component';
import { MedifinderActions } from './medifinder.actions';
import {
  selectActiveFilters,
  selectBarcode,
  selectEyeCatcher,
  selectFavoriteMedicaments,
  selectMedicaments,
  selectSearchTerm,
  selectTopSymptoms,
} from './medifinder.selectors';
import { ScannerUiComponent } from './scanner-ui.component';

/** Milliseconds between the last letter and the search. */
const PAUSE = 500;

/** Words of one or two letters would find too much. */
const removeShortWords = (text: string): string =>
  text
    .split(/\s+/)
    .filter((word) => word.length > 2)
    .join(' ');

/** Where the lexicon of medicines begins. */
@Component({
  selector: 'vylo-medifinder',
  imports: [
    ButtonComponent,
    ChipComponent,
    EyeCatcherButtonComponent,
    LexiconHomeComponent,
    LoadingPaneComponent,
    ListItemComponent,
    MedicamentCardComponent,
    MedifinderResultsComponent,
    NoContentComponent,
    NoticeComponent,
    ProvidedByComponent,
    ScannerUiComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medifinder.page.html',
  styleUrl: './medifinder.page.scss',
})
export class MedifinderPage {
  private readonly home = viewChild.required(LexiconHomeComponent);
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(Store);
  private readonly language = this.store.selectSignal(selectLanguage);
  private readonly searchTerm = this.store.selectSignal(selectSearchTerm);

  protected readonly canScan = inject(PLATFORM) !== 'web';
  protected readonly modals = inject(MedifinderModalsService);
  protected readonly texts = injectTexts();
  protected readonly topSymptoms = this.store.selectSignal(selectTopSymptoms);
  protected readonly medicaments = this.store.selectSignal(selectMedicaments);
  protected readonly favorites = this.store.selectSignal(selectFavoriteMedicaments);
  protected readonly activeFilters = this.store.selectSignal(selectActiveFilters);
  protected readonly barcode = this.store.selectSignal(selectBarcode);
  protected readonly eyeCatcher = this.store.selectSignal(selectEyeCatcher);

  /** What stood in the field when the search began. */
  protected readonly searchedText = signal('');
  protected readonly removeShortWords = removeShortWords;
  protected readonly dataFrom = computed(() => `${this.texts().common.messages.dataFrom} Pillarium AG`);
  protected readonly isOtherLanguage = computed(() => this.language() === 'en' || this.language() === 'it');

  constructor() {
    this.resetSearch();
    toObservable(computed(() => this.home().term()))
      .pipe(
        debounce((text) => timer(text === '' || this.home().broughtAlong() !== null ? 0 : PAUSE)),
        takeUntilDestroyed(),
      )
      .subscribe((text) => (text === '' ? this.resetSearch() : this.search(text)));
  }

  ionViewWillEnter(): void {
    this.home().writeAddress();
    this.store.dispatch(MedifinderActions.medicamentsPageEntered());
    // Whoever has logged in meanwhile comes back to a store that has forgotten everything.
    if (removeShortWords(this.searchedText()) !== this.searchTerm()) this.search(this.searchedText());
  }

  ionViewWillLeave(): void {
    this.store.dispatch(MedifinderActions.medicamentsPageLeft());
  }

  protected loadTopSymptoms(): void {
    this.store.dispatch(MedifinderActions.loadTopMedicamentsSymptoms());
  }

  protected loadFavorites(): void {
    this.store.dispatch(MedifinderActions.loadFavoriteMedicaments());
  }

  protected removeFilter(filterKey: MedicamentsFilterKey): void {
    this.store.dispatch(MedifinderActions.removeFilter({ filterKey }));
  }

  protected open(productNumber: number): void {
    this.store.dispatch(go({ path: ['/medifinder', productNumber] }));
  }

  protected scan(): void {
    this.store.dispatch(scanBarcode({ successAction: MedifinderActions.goMedicamentByBarcode }));
  }

  protected cancelScan(): void {
    this.store.dispatch(scanBarcodeCancel());
  }

  private resetSearch(): void {
    this.searchedText.set('');
    this.store.dispatch(MedifinderActions.resetSearch());
  }

  private search(text: string): void {
    const term = removeShortWords(text);
    if (!term) return;
    this.searchedText.set(text);
    if (this.home().broughtAlong() === null) {
      this.store.dispatch(MedifinderActions.resetDefaultFilter());
    } else {
      const filter = parseMedicamentsFilter(String(this.route.snapshot.queryParams['filter']));
      this.store.dispatch(MedifinderActions.setFilterFromQueryParam({ filter }));
    }
    this.store.dispatch(MedifinderActions.searchMedicaments({ term }));
  }
}
