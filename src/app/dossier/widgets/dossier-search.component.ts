import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  effect,
  inject,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import type { DossierCategory } from '../public/dossier-categories';
import { DossierActions } from '../public/dossier.actions';
import {
  selectActiveCategory,
  selectActiveLabelIds,
  selectActiveLabels,
  selectAllCategories,
  selectFilteredItems,
  selectItems,
  selectReadForSearch,
  selectSearchTerm,
} from '../public/dossier.selectors';
import type { PersonalLabel } from '../public/personal-label';

/** Searches and filters the dossier, above every list of its entries. What stands inside follows the field. */
@Component({
  selector: 'vylo-dossier-search',
  imports: [ButtonComponent, ChipComponent, ReactiveFormsModule, SearchbarComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './dossier-search.component.html',
  styleUrl: './dossier-search.component.scss',
})
export class DossierSearchComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly items = this.store.selectSignal(selectItems);
  private readonly found = this.store.selectSignal(selectFilteredItems);
  private readonly read = this.store.selectSignal(selectReadForSearch);
  private readonly activeLabelIds = this.store.selectSignal(selectActiveLabelIds);
  private readonly searchTerm = this.store.selectSignal(selectSearchTerm);

  protected readonly texts = injectTexts();
  protected readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  protected readonly categories = this.store.selectSignal(selectAllCategories);
  protected readonly activeCategory = this.store.selectSignal(selectActiveCategory);
  protected readonly activeLabels = this.store.selectSignal(selectActiveLabels);
  protected readonly term = new FormControl('', { nonNullable: true });
  /** None before there are entries to search in. */
  protected readonly hits = computed(() => (this.items().length > 0 ? this.found().length : undefined));

  /** By a tap or the first letter: who only passes the field with the Tab key isn't searching. */
  readonly searchBegin = output();

  constructor() {
    // The search is one for the whole app: every field shows it.
    effect(() => {
      const term = this.searchTerm() ?? '';
      if (term !== this.term.value) this.term.setValue(term, { emitEvent: false });
    });
    // What filters the list must be seen, wherever it was chosen. `scrollIntoView` would let the Tab key begin there.
    afterRenderEffect(() => {
      this.activeCategory();
      const chosen = this.host.querySelector<HTMLElement>('.categories [aria-pressed="true"]');
      if (!chosen?.parentElement) return;
      const { offsetLeft, clientWidth } = chosen.parentElement;
      const left = chosen.offsetLeft - offsetLeft - (clientWidth - chosen.offsetWidth) / 2;
      chosen.parentElement.scrollTo({ left });
    });
    this.term.valueChanges.pipe(takeUntilDestroyed()).subscribe((value) => {
      if (value) this.searchBegin.emit();
      this.store.dispatch(DossierActions.searchTermUpdated({ value: value || null }));
    });
  }

  /** While the keyboard comes up: the first letter must not wait until thousands of entries are read. */
  protected prepare(): void {
    setTimeout(() => this.items().forEach(this.read()));
  }

  protected choose({ id }: DossierCategory): void {
    this.store.dispatch(DossierActions.filterApplied({ categoryId: id, labelIds: this.activeLabelIds() }));
  }

  protected clearCategory(): void {
    this.store.dispatch(DossierActions.categoryCleared());
  }

  protected clearLabel({ id }: PersonalLabel): void {
    this.store.dispatch(DossierActions.labelCleared({ personalLabelId: id }));
  }

  protected openFilter(): void {
    void this.modals.open({
      id: 'modal_dossier_filter',
      component: {
        load: async () => (await import('./dossier-filter-modal.component')).DossierFilterModalComponent,
      },
      cssClass: 'bottom-sheet',
    });
  }
}
