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
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { ExplainedTitleComponent } from '@vylo/ui/notices/explained-title.component';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectMyPharmacyList } from '../public/pharmacy.selectors';
import { isPharmacyFilteredOut } from '../public/pharmacy-rules';
import type { PharmacySearchForm } from '../public/pharmacy-search';
import { PharmacyListItemCardComponent } from './pharmacy-list-item-card.component';

/** The bookmarked ones. Who does not fit the filter cannot be chosen. Nothing for those who have none. */
@Component({
  selector: 'vylo-my-pharmacies-list',
  imports: [
    ButtonComponent,
    ExplainedTitleComponent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    PharmacyListItemCardComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-container [requestState]="request()">
      <vylo-loading-container-loading>
        <vylo-skeleton layout="card" [repeat]="2" />
      </vylo-loading-container-loading>
      <vylo-loading-container-error>
        <p role="alert">{{ texts().common.error.dataLoadingError }}</p>
        <vylo-button type="secondary" [buttonText]="texts().common.actions.retry" (buttonClick)="retry()" />
      </vylo-loading-container-error>
      @if (rows().length > 0) {
        <div class="stack">
          <vylo-explained-title
            [title]="texts().pharmacy.myPharmacies.title"
            [infoText]="texts().pharmacy.myPharmacies.infoText"
          />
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
    </vylo-loading-container>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class MyPharmaciesListComponent {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();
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
