import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { ExplainedTitleComponent } from '@vylo/ui/notices/explained-title.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { PharmacyActions } from '../../public/pharmacy.actions';
import type { PharmacySearchForm } from '../../public/pharmacy-search';
import { toPharmacySearchParams } from '../../public/pharmacy-search-form';
import { selectMyPharmacyList } from '../../public/pharmacy.selectors';
import { PrescriptionActions } from '../../public/prescription.actions';
import { PharmacySearchFormComponent } from '../../widgets/pharmacy-search-form.component';
import { ChoosePharmacyListItemComponent } from './choose-pharmacy.component';

/** Where the medicines are picked up: in a bookmarked pharmacy, or in one that is looked for. */
@Component({
  selector: 'vylo-prescription-pickup-search-pharmacy',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    ChoosePharmacyListItemComponent,
    ExplainedTitleComponent,
    IonContent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    NoticeComponent,
    PageToolbarComponent,
    PharmacySearchFormComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pickup-search.page.html',
})
export class PickupSearchPharmacyPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly prescriptionId = inject(ActivatedRoute).snapshot.paramMap.get('prescriptionId') ?? '';

  protected readonly texts = injectTexts();
  protected readonly filterOptions = { hideServices: true };
  protected readonly myPharmacies = this.store.selectSignal(selectMyPharmacyList);
  private readonly hasNone = computed(
    () => this.myPharmacies().success && this.myPharmacies().data.length === 0,
  );
  private readonly wantsSearch = signal(false);
  protected readonly showForm = computed(() => this.wantsSearch() || this.hasNone());
  /** Back to the bookmarked ones. */
  protected readonly hasOwnBack = computed(() => this.wantsSearch() && !this.hasNone());

  constructor() {
    this.store.dispatch(PrescriptionActions.searchPharmacyPageEntered());
  }

  /** Another order may have been begun since. */
  ionViewWillEnter(): void {
    const { prescriptionId } = this;
    this.store.dispatch(PrescriptionActions.savePrescriptionId({ prescriptionId }));
  }

  protected setSearch(wantsSearch: boolean): void {
    this.wantsSearch.set(wantsSearch);
  }

  protected search(form: PharmacySearchForm): void {
    // Bookmarks that come meanwhile do not take the form away.
    this.setSearch(true);
    const searchParams = toPharmacySearchParams(form);
    this.store.dispatch(PrescriptionActions.searchPharmaciesClicked({ searchParams }));
  }

  protected retry(): void {
    this.store.dispatch(PharmacyActions.retryLoadingMyPharmaciesClicked());
  }

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }
}
