import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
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
    ButtonComponent,
    ChoosePharmacyListItemComponent,
    IonContent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    NoContentComponent,
    PageToolbarComponent,
    PlaceholderPipe,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/"
      confirmClose
      [title]="texts().services.PHARMACY_SEARCH.title"
      (leave)="abort()"
    />
    <ion-content>
      <main class="flex-layout">
        <vylo-loading-container [requestState]="search()">
          <vylo-loading-container-loading>
            <vylo-skeleton layout="card" />
          </vylo-loading-container-loading>
          <vylo-loading-container-error>
            <p role="alert">{{ texts().common.error.requestFailed }}</p>
            <vylo-button
              type="secondary"
              [buttonText]="texts().common.actions.retry"
              (buttonClick)="retry()"
            />
          </vylo-loading-container-error>
          @let count = search().data.length;
          @let messages = texts().common.messages;
          @if (count > 0 && count <= maxPharmacyListNumber) {
            <p role="status">
              {{ count === 1 ? messages.oneHit : (messages.numberOfHits | placeholder: { hits: count }) }}
            </p>
          }
          @for (pharmacy of search().data; track pharmacy.id) {
            <vylo-choose-pharmacy-list-item [pharmacy]="pharmacy" />
          } @empty {
            @if (search().success) {
              <vylo-no-content
                icon="vylo-feature-pharmacy-search-l"
                [title]="messages.noSearchResults"
                [text]="texts().wallet.prescription.pharmacy.search.messages.noSearchResults"
              />
            }
          }
        </vylo-loading-container>
      </main>
    </ion-content>
  `,
})
export class PickupSearchPharmacyResultsPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly prescriptionId = inject(ActivatedRoute).snapshot.paramMap.get('prescriptionId') ?? '';
  private readonly searchParams = this.store.selectSignal(selectClickAndCollectParams);

  protected readonly texts = injectTexts();
  protected readonly maxPharmacyListNumber = MAX_PHARMACY_LIST_NUMBER;
  protected readonly search = this.store.selectSignal(selectClickAndCollectPharmacies);

  /** Another order may have been begun since. */
  ionViewWillEnter(): void {
    const { prescriptionId } = this;
    this.store.dispatch(PrescriptionActions.savePrescriptionId({ prescriptionId }));
  }

  protected retry(): void {
    const searchParams = this.searchParams();
    if (searchParams) this.store.dispatch(PrescriptionActions.searchPharmaciesClicked({ searchParams }));
  }

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }
}
