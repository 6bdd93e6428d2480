import { ChangeDetectionStrategy, Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipSelectorComponent } from '@vylo/ui/choices/chips/chip-selector.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { DossierActions } from '../public/dossier.actions';
import {
  selectActiveCategory,
  selectActiveLabelIds,
  selectAllCategories,
  selectPreviewSearchCount,
} from '../public/dossier.selectors';
import { selectPersonalLabels } from '../public/personal-label.store';

/** Says how many entries a filter would leave before it applies. */
@Component({
  selector: 'vylo-dossier-filter-modal',
  imports: [
    ButtonComponent,
    ChipSelectorComponent,
    ModalHeaderComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().dossier.searchAndFilters.filter" (closeClick)="close()" />
    <div class="line">
      <h3>{{ texts().dossier.searchAndFilters.categories }}</h3>
      <button type="button" class="link" (click)="form.reset()">
        {{ texts().dossier.searchAndFilters.reset }}
      </button>
    </div>
    <vylo-radio-group [formControl]="form.controls.category" [options]="categories()" />
    @if (labels().length > 0) {
      <h3>{{ texts().personalLabels.label }}</h3>
      <vylo-chip-selector [formControl]="form.controls.label" [chips]="labels()" />
    }
    <vylo-button [buttonText]="texts().common.actions.show + ' (' + count() + ')'" (buttonClick)="apply()" />
  `,
  styles: `
    .line {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 0 var(--vylo-space-m);
    }
  `,
  host: { class: 'dialog stack' },
})
export class DossierFilterModalComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly activeCategory = this.store.selectSignal(selectActiveCategory);
  private readonly activeLabelIds = this.store.selectSignal(selectActiveLabelIds);
  private readonly allCategories = this.store.selectSignal(selectAllCategories);
  private readonly countEntries = this.store.selectSignal(selectPreviewSearchCount);

  protected readonly texts = injectTexts();
  protected readonly labels = this.store.selectSignal(selectPersonalLabels);
  protected readonly form = new FormGroup({
    category: new FormControl<string | null>(null),
    label: new FormControl<readonly string[]>([], { nonNullable: true }),
  });

  protected readonly categories = computed(() =>
    this.allCategories().map(({ id, name, icon }) => ({ value: id, label: name, icon })),
  );
  private readonly chosen = toSignal(this.form.valueChanges, { initialValue: this.form.value });
  protected readonly count = computed(() => {
    const { category = null, label = [] } = this.chosen();
    return this.countEntries()(category, label);
  });

  constructor() {
    effect(() =>
      this.form.setValue({ category: this.activeCategory()?.id ?? null, label: this.activeLabelIds() }),
    );
  }

  protected apply(): void {
    const { category, label } = this.form.getRawValue();
    this.store.dispatch(DossierActions.filterApplied({ categoryId: category, labelIds: label }));
    this.close();
  }

  protected close(): void {
    this.modals
      .dismiss('modal_dossier_filter')
      .catch((error: unknown) => logger.error('DossierFilterModalComponent: Dismiss modal failed', error));
  }
}
