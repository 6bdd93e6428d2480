import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import type { MedicamentsFilter, MedicamentsFilterKey } from '../public/medicament';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { FilterItemComponent } from './filter-item.component';
import { defaultMedicamentsFilter, medicamentsFilterGroups } from './medicaments-filter';
import { MedifinderActions } from './medifinder.actions';
import { selectFilter, selectFilterCount } from './medifinder.selectors';

/** Says how many medicines a filter would leave before it applies. */
@Component({
  selector: 'vylo-medifinder-filter',
  imports: [ButtonComponent, FilterItemComponent, LoadingPaneComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medifinder-filter.component.html',
  styleUrl: './medifinder-filter.component.scss',
  host: { class: 'dialog stack' },
})
export class MedifinderFilterComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly filter = this.store.selectSignal(selectFilter);

  /** Ticked already. */
  readonly presetFilter = input<Partial<MedicamentsFilter>>({});

  protected readonly texts = injectTexts();
  protected readonly localFilter = linkedSignal(() => ({ ...this.filter(), ...this.presetFilter() }));
  protected readonly filterCount = this.store.selectSignal(selectFilterCount);
  protected readonly groups = computed(() => {
    const texts = this.texts().medifinder.common.filter;
    const hits = this.filterCount().data?.filters ?? {};
    return medicamentsFilterGroups.map(({ translationKey, filterKeys }) => ({
      key: translationKey,
      /** Only above something to choose. */
      title: filterKeys.some((key) => hits[key]) ? texts[translationKey].title : undefined,
      items: filterKeys.map((key) => ({ key, title: texts.filter[key], count: hits[key] })),
    }));
  });
  protected readonly showText = computed(() => {
    const { loading, error, data } = this.filterCount();
    const { show } = this.texts().common.actions;
    if (error || !data) return show;
    return `${show} (${loading ? '...' : data.total})`;
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => this.store.dispatch(MedifinderActions.filterClosed()));
  }

  protected toggle(key: MedicamentsFilterKey, isOn: boolean): void {
    this.choose({ ...this.localFilter(), [key]: isOn });
  }

  protected reset(): void {
    this.choose(defaultMedicamentsFilter);
  }

  protected count(): void {
    this.store.dispatch(MedifinderActions.getFilterCount({ filter: this.localFilter() }));
  }

  protected apply(): void {
    this.store.dispatch(MedifinderActions.setFilter({ filter: this.localFilter() }));
    this.close();
  }

  protected explain(): void {
    this.close({ genericsLearnMore: true });
  }

  protected close(answer?: { genericsLearnMore: boolean }): void {
    void this.modals.dismissSilently('modal_medication_filter', answer);
  }

  private choose(filter: MedicamentsFilter): void {
    this.localFilter.set(filter);
    this.count();
  }
}
