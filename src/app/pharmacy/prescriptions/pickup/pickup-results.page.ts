import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { HitsComponent } from '@vylo/ui/lists/hits.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectClickAndCollectPharmacies } from '../../public/pharmacy.selectors';
import { selectClickAndCollectParams } from '../../public/pharmacy.store';
import { PrescriptionActions } from '../../public/prescription.actions';
import { ChoosePharmacyListItemComponent } from './choose-pharmacy.component';

/** Only the first 25 come: a number near that would seem to be all there are. */
const MAX_PHARMACY_LIST_NUMBER = 20;

/** Pharmacies that take e-prescriptions. */
@Component({
  selector: 'vylo-prescription-pickup-search-pharmacy-results',
  imports: [
    ChoosePharmacyListItemComponent,
    HitsComponent,
    LoadingPaneComponent,
    NoContentComponent,
    PageFrameComponent,
    PlaceholderPipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/"
      confirmClose
      [title]="texts().services.PHARMACY_SEARCH.title"
      (leave)="abort()"
    >
      <vylo-loading-pane
        skeleton="card"
        [requestState]="{ data: search().success, error: search().error }"
        (retry)="retry()"
      >
        @let count = search().data.length;
        @let messages = texts().common.messages;
        @let isAll = search().success && count <= maxPharmacyListNumber;
        <vylo-hits [count]="isAll ? count : undefined" />
        @if (count > 0 && isAll) {
          <p>
            {{ count === 1 ? messages.oneHit : (messages.numberOfHits | placeholder: { hits: count }) }}
          </p>
        }
        @for (pharmacy of search().data; track pharmacy.id) {
          <vylo-choose-pharmacy-list-item [pharmacy]="pharmacy" [prescriptionId]="prescriptionId" />
        } @empty {
          @if (search().success) {
            <vylo-no-content
              icon="vylo-feature-pharmacy-search-l"
              [title]="messages.noSearchResults"
              [text]="texts().wallet.prescription.pharmacy.search.messages.noSearchResults"
            />
          }
        }
      </vylo-loading-pane>
    </vylo-page-frame>
  `,
})
export class PickupSearchPharmacyResultsPage {
  private readonly store = inject(Store);
  private readonly searchParams = this.store.selectSignal(selectClickAndCollectParams);

  protected readonly prescriptionId = inject(ActivatedRoute).snapshot.paramMap.get('prescriptionId') ?? '';
  protected readonly texts = injectTexts();
  protected readonly maxPharmacyListNumber = MAX_PHARMACY_LIST_NUMBER;
  protected readonly search = this.store.selectSignal(selectClickAndCollectPharmacies);

  protected retry(): void {
    const { prescriptionId } = this;
    const searchParams = this.searchParams();
    if (searchParams)
      this.store.dispatch(PrescriptionActions.searchPharmaciesClicked({ prescriptionId, searchParams }));
  }

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }
}
