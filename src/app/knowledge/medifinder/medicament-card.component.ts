import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import type { Medicament, MedicamentDetails } from '../public/medicament';
import { injectMedicamentImage } from './medicament-image';
import { MedicamentLabelsComponent } from './medicament-labels.component';
import { getPriceDifferenceBadge, priceLine, splitDescription } from './medication-utils';

/** A medicine among results and bookmarks, or one that can take the place of another. */
@Component({
  selector: 'vylo-medicament-card, vylo-medicament-alternative',
  imports: [CardComponent, CardTrackingDirective, MedicamentLabelsComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card
      vyloCardTracking
      [medicament]="medicament()"
      [externalImage]="imageUrl()"
      [title]="name().title"
      [subtitle]="escape(name().subtitle)"
      [description]="price()"
      (clickCard)="clickCard.emit(medicament().productNumber)"
    >
      <vylo-medicament-labels [tags]="medicament().tags" [priceDifference]="priceDifference()" />
    </vylo-card>
  `,
  host: { class: 'stack' },
})
export class MedicamentCardComponent {
  readonly medicament = input.required<Medicament>();
  /** In whose place this one can be taken: the card says how much cheaper or dearer it is. */
  readonly originalMedicament = input<MedicamentDetails>();

  readonly clickCard = output<number>();

  protected readonly escape = escapeHtml;
  protected readonly imageUrl = injectMedicamentImage(computed(() => this.medicament().productNumber));
  protected readonly name = computed(() => splitDescription(this.medicament().description));
  protected readonly price = computed(() => {
    const { smallestArticle, priceOfSmallestArticle, descriptionOfSmallestArticle } = this.medicament();
    return priceLine(
      smallestArticle?.publicPrice ?? priceOfSmallestArticle,
      smallestArticle?.description ?? descriptionOfSmallestArticle,
    );
  });
  protected readonly priceDifference = computed(() =>
    getPriceDifferenceBadge(this.medicament().smallestArticle, this.originalMedicament()?.smallestArticle),
  );
}
