import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { PharmacyActions } from '../public/pharmacy.actions';
import { hasAllDetails } from '../public/pharmacy-rules';
import { selectSelected } from '../public/pharmacy.store';
import { injectPharmacy } from './inject-pharmacy';

/** Shows its content as soon as the pharmacy is known, and says when it lacks what can be booked there. */
@Component({
  selector: 'vylo-pharmacy-container',
  imports: [LoadingContainerErrorComponent, LoadingPaneComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-pane skeleton="card" [requestState]="request()" (retry)="retry()">
      <div class="stack">
        @if (isIncomplete()) {
          <vylo-loading-container-error (retry)="retry()" />
        }
        <ng-content />
      </div>
    </vylo-loading-pane>
  `,
  host: { class: 'stack' },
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

  protected readonly isIncomplete = computed(() => {
    const pharmacy = this.pharmacy();
    return pharmacy && Boolean(this.selected().error) && !hasAllDetails(pharmacy);
  });

  protected retry(): void {
    const pharmacyId = this.pharmacyId();
    if (pharmacyId) this.store.dispatch(PharmacyActions.loadPharmacyRetried({ pharmacyId }));
  }
}
