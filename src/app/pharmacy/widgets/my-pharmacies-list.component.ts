import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectMyPharmacyList } from '../public/pharmacy.selectors';
import { isPharmacyFilteredOut } from '../public/pharmacy-rules';
import type { PharmacySearchForm } from '../public/pharmacy-search';
import { PharmacyListItemCardComponent } from './pharmacy-list-item-card.component';

/** The bookmarked ones below a heading, if that is given. Who does not fit the filter cannot be chosen. */
@Component({
  selector: 'vylo-my-pharmacies-list',
  imports: [LoadingPaneComponent, PharmacyListItemCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-pane
      skeleton="card"
      [requestState]="{ data: request().success, error: request().error }"
      (retry)="retry()"
    >
      @if (rows().length > 0) {
        <div class="stack">
          <ng-content />
          @for (row of rows(); track row.pharmacy.id) {
            <vylo-pharmacy-list-item-card
              [pharmacy]="row.pharmacy"
              [addressOnly]="addressOnly()"
              [disabled]="row.isFilteredOut"
              (cardClicked)="cardClicked.emit($event)"
            />
          }
        </div>
      }
    </vylo-loading-pane>
  `,
  host: { class: 'stack' },
})
export class MyPharmaciesListComponent {
  private readonly store = inject(Store);
  protected readonly request = this.store.selectSignal(selectMyPharmacyList);

  readonly filter = input<Partial<PharmacySearchForm>>();
  readonly addressOnly = input(false, { transform: booleanAttribute });

  readonly cardClicked = output<Pharmacy>();

  protected readonly rows = computed(() =>
    this.request().data.map((pharmacy) => ({
      pharmacy,
      isFilteredOut: isPharmacyFilteredOut(pharmacy, this.filter()),
    })),
  );

  protected retry(): void {
    this.store.dispatch(PharmacyActions.retryLoadingMyPharmaciesClicked());
  }
}
