import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { ExplainedTitleComponent } from '@vylo/ui/notices/explained-title.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { ownOrSearch } from '@vylo/ui/page/own-or-search';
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
    LoadingPaneComponent,
    NoticeComponent,
    PageToolbarComponent,
    PharmacySearchFormComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pickup-search.page.html',
})
export class PickupSearchPharmacyPage {
  private readonly store = inject(Store);

  protected readonly prescriptionId = inject(ActivatedRoute).snapshot.paramMap.get('prescriptionId') ?? '';
  protected readonly texts = injectTexts();
  protected readonly filterOptions = { hideServices: true };
  protected readonly myPharmacies = this.store.selectSignal(selectMyPharmacyList);
  protected readonly view = ownOrSearch(this.myPharmacies, () => false);

  constructor() {
    this.store.dispatch(PrescriptionActions.searchPharmacyPageEntered());
  }

  protected search(form: PharmacySearchForm): void {
    // Bookmarks that come meanwhile do not take the form away.
    this.view.isFormWanted.set(true);
    const { prescriptionId } = this;
    const searchParams = toPharmacySearchParams(form);
    this.store.dispatch(PrescriptionActions.searchPharmaciesClicked({ prescriptionId, searchParams }));
  }

  protected retry(): void {
    this.store.dispatch(PharmacyActions.retryLoadingMyPharmaciesClicked());
  }

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }
}
