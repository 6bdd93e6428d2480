import { Injectable, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import type { MedicamentsFilter } from '../public/medicament';

/** The filter and the explanation of cheaper medicines, each of which leads to the other. */
@Injectable({ providedIn: 'root' })
export class MedifinderModalsService {
  private readonly modals = inject(ModalService);

  /** `presetFilter` is ticked already. */
  openFilter(presetFilter: Partial<MedicamentsFilter> = {}): void {
    this.modals
      .openForResult<{ genericsLearnMore?: boolean }>({
        id: 'modal_medication_filter',
        component: {
          load: async () => (await import('./medifinder-filter.component')).MedifinderFilterComponent,
        },
        componentProps: { presetFilter },
        cssClass: 'bottom-sheet',
      })
      .subscribe(({ data }) => {
        if (data?.genericsLearnMore) this.openGenericsInfo(true);
      });
  }

  openGenericsInfo(showSetFilter: boolean): void {
    this.modals
      .openForResult<{ setFilter?: boolean }>({
        id: 'modal_generics_info',
        component: {
          load: async () => (await import('./generics-info-modal.component')).GenericsInfoModalComponent,
        },
        componentProps: { showSetFilter },
        cssClass: 'bottom-sheet',
      })
      .subscribe(({ data }) => {
        if (data?.setFilter) this.openFilter({ preferenceInexpensive: true });
      });
  }
}
