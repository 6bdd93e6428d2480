import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import type { Medicament } from '../public/medicament';
import { injectMedicamentImage } from './medicament-image';
import { MedicamentLabelsComponent } from './medicament-labels.component';
import { priceLine, splitDescription } from './medication-utils';

/** A medicine among results and bookmarks. */
@Component({
  selector: 'vylo-medicament-card',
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
      <vylo-medicament-labels [tags]="medicament().tags" />
    </vylo-card>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class MedicamentCardComponent {
  readonly medicament = input.required<Medicament>();

  readonly clickCard = output<number>();

  protected readonly escape = escapeHtml;
  protected readonly imageUrl = injectMedicamentImage(computed(() => this.medicament().productNumber));
  protected readonly name = computed(() => splitDescription(this.medicament().description));
  protected readonly price = computed(() =>
    priceLine(this.medicament().priceOfSmallestArticle, this.medicament().descriptionOfSmallestArticle),
  );
}
