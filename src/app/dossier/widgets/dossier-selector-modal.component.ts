import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal } from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ListEndComponent } from '@vylo/ui/lists/list-end.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { DossierItem } from '../public/dossier-item';
import { DossierActions } from '../public/dossier.actions';
import { selectDossierHasErrors, selectLoading } from '../public/dossier.selectors';
import { DossierItemCardComponent } from './dossier-item-card.component';
import { injectDossierRows } from './dossier-rows';
import { DossierSearchComponent } from './dossier-search.component';

/** Ticks entries of the dossier. Nothing is chosen before the user confirms. */
@Component({
  selector: 'vylo-dossier-selector-modal',
  imports: [
    ButtonComponent,
    DossierItemCardComponent,
    DossierSearchComponent,
    ListEndComponent,
    ModalToolbarComponent,
    NoContentComponent,
    NoticeComponent,
    PageFrameComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './dossier-selector-modal.component.html',
})
export class DossierSelectorModalComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);

  readonly title = input.required<string>();
  readonly selectedItems = input.required<readonly DossierItem[]>();
  readonly isSelectable = input.required<(item: DossierItem) => boolean>();
  readonly disabledItemsNotice = input<string>();

  protected readonly texts = injectTexts();
  protected readonly list = injectDossierRows();
  protected readonly isLoading = this.store.selectSignal(selectLoading);
  protected readonly hasErrors = this.store.selectSignal(selectDossierHasErrors);
  protected readonly hasDisabledItems = computed(
    () => !this.list.items().every((item) => this.isSelectable()(item)),
  );

  /** In the order of the taps, also what a filter hides. */
  protected readonly ticked = linkedSignal(this.selectedItems);
  protected readonly tickedIds = computed(() => new Set(this.ticked().map(({ id }) => id)));

  protected toggle(item: DossierItem): void {
    const selected = !this.tickedIds().has(item.id);
    this.ticked.update((items) => (selected ? [...items, item] : items.filter(({ id }) => id !== item.id)));
    this.store.dispatch(DossierActions.dossierSelectorItemSelected({ item, selected }));
  }

  protected reload(): void {
    this.store.dispatch(LayoutActions.dossierPageRefreshed());
  }

  protected close(chosen?: readonly DossierItem[]): void {
    void this.modals.dismissSilently('modal_dossier_selector', chosen);
  }
}
