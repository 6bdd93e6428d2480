import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectSelected } from '../public/pharmacy.store';
import { injectPharmacy } from './inject-pharmacy';

/** Shows its content as soon as the pharmacy is known, whatever became of the last request. */
@Component({
  selector: 'vylo-pharmacy-container',
  imports: [LoadingPaneComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-pane skeleton="card" [requestState]="request()" (retry)="retry()">
      <div class="stack"><ng-content /></div>
    </vylo-loading-pane>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class PharmacyContainerComponent {
  private readonly store = inject(Store);
  private readonly selected = this.store.selectSignal(selectSelected);
  private readonly pharmacy = injectPharmacy(() => this.pharmacyId());

  /** null: the page is about none. */
  readonly pharmacyId = input.required<string | null>();

  protected readonly request = computed(() => ({
    data: this.pharmacyId() === null || this.pharmacy(),
    error: this.selected().error,
  }));

  protected retry(): void {
    const pharmacyId = this.pharmacyId();
    if (pharmacyId) this.store.dispatch(PharmacyActions.loadPharmacyRetried({ pharmacyId }));
  }
}
