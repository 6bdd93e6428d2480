import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectSelected } from '../public/pharmacy.store';
import { injectShownCategories } from '../public/pharmacy-offers';
import { injectPharmacy } from './inject-pharmacy';
import { PharmacyAboutComponent } from './pharmacy-about.component';
import { PharmacyServicesComponent } from './pharmacy-services.component';

/** A pharmacy, and what it offers. */
@Component({
  selector: 'vylo-pharmacy-detail',
  imports: [PageFrameComponent, PharmacyAboutComponent, PharmacyServicesComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/my-pharmacies/search" [title]="title()">
      <vylo-pharmacy-about [pharmacyId]="id">
        @if (pharmacy(); as pharmacy) {
          <vylo-pharmacy-services
            [title]="texts().pharmacy.search.fields.services"
            [pharmacy]="pharmacy"
            [categories]="categories()"
          />
        }
      </vylo-pharmacy-about>
    </vylo-page-frame>
  `,
})
export class PharmacyDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly selected = this.store.selectSignal(selectSelected);

  protected readonly id = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';
  protected readonly texts = injectTexts();
  protected readonly categories = injectShownCategories();
  protected readonly pharmacy = injectPharmacy(() => this.id);
  protected readonly title = computed(() => {
    const { common, services } = this.texts();
    const unknown = this.selected().error ? services.PHARMACY_SEARCH.title : common.messages.loading;
    return this.pharmacy()?.name ?? unknown;
  });

  ionViewWillEnter(): void {
    this.store.dispatch(PharmacyActions.pharmacyDetailPageEntered({ pharmacyId: this.id }));
  }
}
