import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { type PharmacyServiceCategory, getPharmacyServiceByKey } from '../public/pharmacy-service-catalogue';
import { injectServedPharmacy } from './inject-served-pharmacy';
import { PharmacyContainerComponent } from './pharmacy-container.component';
import { PharmacyServicesComponent } from './pharmacy-services.component';

/** Vaccinations or checks that belong together, and which of them a pharmacy offers. */
@Component({
  selector: 'vylo-pharmacy-service-group-detail',
  imports: [
    CardComponent,
    HyperlinkPipe,
    PageFrameComponent,
    PharmacyContainerComponent,
    PharmacyServicesComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/my-pharmacies/search" [title]="textOf('title')">
      <vylo-pharmacy-container [pharmacyId]="pharmacyId()">
        <h2>{{ textOf('infoTitle') }}</h2>
        <vylo-card><div class="rich-text" [innerHTML]="textOf('infoContent') | hyperlink"></div></vylo-card>
        @if (pharmacy(); as pharmacy) {
          <vylo-pharmacy-services
            [title]="textOf('subServicesTitle')"
            [pharmacy]="pharmacy"
            [categories]="subServices"
          />
        }
      </vylo-pharmacy-container>
    </vylo-page-frame>
  `,
})
export class PharmacyServiceGroupDetailPage {
  private readonly served = injectServedPharmacy();
  private readonly texts = injectTexts();
  private readonly entry = getPharmacyServiceByKey(
    inject(ActivatedRoute).snapshot.paramMap.get('groupKey') ?? '',
  );

  readonly ionViewWillEnter = this.served.load;

  protected readonly pharmacyId = this.served.id;
  protected readonly pharmacy = this.served.pharmacy;
  protected readonly subServices = (this.entry?.subServices ?? []).flatMap(
    (key): PharmacyServiceCategory[] => {
      const value = getPharmacyServiceByKey(key)?.service;
      return value ? [{ key, value }] : [];
    },
  );

  protected readonly textOf = (key: string): string | undefined =>
    textAt(this.texts().pharmacy.services.group, `${this.entry?.serviceGroup}.${key}`);
}
