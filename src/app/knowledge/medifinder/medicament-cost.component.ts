import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectInsurer } from '@vylo/profile/public/profile.selectors';
import { StatusLabelComponent } from '@vylo/ui/buttons/status-label.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import type { MedicamentDetails } from '../public/medicament';
import { MedicamentCardComponent } from './medicament-card.component';
import {
  formatPrice,
  getMedicamentCategory,
  pricePerUnit,
  priceLine,
  totalQuantity,
  uniqueQuantity,
} from './medication-utils';
import { MedifinderModalsService } from './medifinder-modals.service';
import { selectIsGenericsObligatory } from './medifinder.selectors';

/** In percent. Who takes an original although there is a cheaper one pays that much. */
const HIGH_COST_SHARE = 40;

/** What a medicine costs, and what costs less. */
@Component({
  selector: 'vylo-medicament-cost',
  imports: [AccordionComponent, MedicamentCardComponent, StatusLabelComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medicament-cost.component.html',
  styleUrl: './medicament-cost.component.scss',
  host: { class: 'stack' },
})
export class MedicamentCostComponent {
  private readonly store = inject(Store);
  private readonly insurer = this.store.selectSignal(selectInsurer);

  readonly medicament = input.required<MedicamentDetails>();

  protected readonly texts = injectTexts();
  protected readonly modals = inject(MedifinderModalsService);
  protected readonly isGenericsObligatory = this.store.selectSignal(selectIsGenericsObligatory);
  protected readonly category = computed(() => getMedicamentCategory(this.medicament().tags));

  protected readonly price = computed(() => {
    const { publicPrice, description } = this.medicament().smallestArticle ?? {};
    return priceLine(publicPrice, description) || description;
  });
  protected readonly costShare = computed(() =>
    this.medicament().costSharePercentage === HIGH_COST_SHARE
      ? `${this.texts().medifinder.detail.cost.costShare} = ${HIGH_COST_SHARE}%`
      : undefined,
  );
  protected readonly packs = computed(() =>
    uniqueQuantity(this.medicament().articles ?? []).map((article) => ({
      content: `${totalQuantity(article)} ${article.quantityUnit}`,
      prices: [article.publicPrice, pricePerUnit(article)].map((price) =>
        // In a narrow column the amount stands below the currency.
        price ? formatPrice(price).replace('\u00a0', ' ') : '–',
      ),
    })),
  );

  protected readonly alternativesTitle = computed(() => {
    const { common, detail } = this.texts().medifinder;
    const category = this.category();
    if (this.isGenericsObligatory() && category !== 'GENERIC') {
      return fillPlaceholders(detail.mustUseGenerics, { insurer: this.insurer()?.name });
    }
    return category === 'ORIGINAL' ? common.inexpensiveAlternatives : common.originalFormulations;
  });

  protected open(productNumber: number): void {
    this.store.dispatch(go({ path: ['/medifinder', productNumber] }));
  }
}
