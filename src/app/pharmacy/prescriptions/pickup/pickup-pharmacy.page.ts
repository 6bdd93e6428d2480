import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BookmarkComponent } from '@vylo/ui/cards/bookmark.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { PharmacyActions } from '../../public/pharmacy.actions';
import { selectSelectedPharmacy } from '../../public/pharmacy.selectors';
import { selectEntities } from '../../public/pharmacy.store';
import { PrescriptionActions } from '../../public/prescription.actions';
import { PharmacyDetailCardComponent } from '../../widgets/pharmacy-detail-card.component';
import { PharmacyOpeningHoursComponent } from '../../widgets/pharmacy-opening-hours.component';

/** One pharmacy, before the user decides for it. */
@Component({
  selector: 'vylo-prescription-pickup-pharmacy-detail',
  imports: [
    BookmarkComponent,
    ButtonComponent,
    IonContent,
    IonFooter,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    PageToolbarComponent,
    PharmacyDetailCardComponent,
    PharmacyOpeningHoursComponent,
    ServiceDirective,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/my-pharmacies/search"
      confirmClose
      [title]="pharmacy()?.name ?? texts().services.PHARMACY_SEARCH.title"
      [ionContent]="content"
      (leave)="abort()"
    />
    <ion-content #content>
      <main class="flex-layout">
        <vylo-loading-container class="stack" [requestState]="pharmacy() ? undefined : request()">
          <vylo-loading-container-loading>
            <vylo-skeleton layout="card" [repeat]="1" />
          </vylo-loading-container-loading>
          <vylo-loading-container-error>
            <p role="alert">{{ texts().common.error.requestFailed }}</p>
            <vylo-button
              type="secondary"
              [buttonText]="texts().common.actions.retry"
              (buttonClick)="retry()"
            />
          </vylo-loading-container-error>
          @if (pharmacy(); as pharmacy) {
            <vylo-bookmark
              *vyloService="'PharmacySearch.addToBookmarks'; item: id; checksCompleted: toggleFavorite"
              [selected]="pharmacy.favorite"
              (toggleFavorite)="toggleFavorite()"
            />
            <vylo-pharmacy-detail-card [pharmacy]="pharmacy" />
            @if (pharmacy.hoursOfOperation; as hours) {
              <vylo-pharmacy-opening-hours collapsible [hours]="hours" />
            }
          }
        </vylo-loading-container>
      </main>
    </ion-content>
    @if (pharmacy()) {
      <ion-footer>
        <vylo-button
          [buttonText]="texts().wallet.prescription.pickup.actions.choosePharmacy"
          (buttonClick)="choose()"
        />
      </ion-footer>
    }
  `,
})
export class PickupPharmacyDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly entities = this.store.selectSignal(selectEntities);

  protected readonly id = inject(ActivatedRoute).snapshot.paramMap.get('pharmacyId') ?? '';
  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectSelectedPharmacy);
  /** By the page's own id: only one is selected, and other pages may have chosen another. */
  protected readonly pharmacy = computed(() => this.entities()[this.id]);

  ionViewWillEnter(): void {
    this.store.dispatch(PrescriptionActions.detailPharmacyPageEntered({ pharmacyId: this.id }));
  }

  protected readonly toggleFavorite = (): void => {
    const pharmacy = this.pharmacy();
    if (!pharmacy) return;
    const { addFavoritePharmacy, removeFavoritePharmacy } = PharmacyActions;
    this.store.dispatch((pharmacy.favorite ? removeFavoritePharmacy : addFavoritePharmacy)({ pharmacy }));
  };

  protected retry(): void {
    this.store.dispatch(PharmacyActions.loadPharmacyRetried({ pharmacyId: this.id }));
  }

  protected choose(): void {
    this.store.dispatch(PrescriptionActions.pharmacyChooseClicked({ pharmacyId: this.id }));
  }

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }
}
