import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input, output } from '@angular/core';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { getShortAddress } from '@vylo/doctors/public/provider-labels';
import { StatusLabelComponent } from '@vylo/ui/buttons/status-label.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import type { Pharmacy } from '../public/pharmacy';
import { injectShownCategories } from '../public/pharmacy-offers';
import { categoryMatchesServices } from '../public/pharmacy-rules';
import { getServiceLabel } from '../public/pharmacy-search-form';
import { PharmacyOpeningHoursComponent } from './pharmacy-opening-hours.component';

/** A pharmacy in a list: where it is, whether it is open, and icons for what it offers. */
@Component({
  selector: 'vylo-pharmacy-list-item-card',
  imports: [
    CardComponent,
    CardTrackingDirective,
    IconComponent,
    PharmacyOpeningHoursComponent,
    StatusLabelComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-list-item-card.component.html',
  styleUrl: './pharmacy-list-item-card.component.scss',
})
export class PharmacyListItemCardComponent {
  private readonly categories = injectShownCategories();
  protected readonly texts = injectTexts();

  readonly pharmacy = input.required<Pharmacy>();
  readonly addressOnly = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });

  readonly cardClicked = output<Pharmacy>();

  /** Markup. */
  protected readonly address = computed(() => escapeHtml(getShortAddress(this.pharmacy().address)));
  protected readonly icons = computed((): { name: IconName; label: string }[] => {
    const { favorite, services } = this.pharmacy();
    const offered = this.categories().flatMap(({ icon, value }) =>
      icon && categoryMatchesServices(value, services)
        ? [{ name: icon, label: getServiceLabel(value, this.texts()) }]
        : [],
    );
    const bookmark = { name: 'vylo-essential-favorite', label: this.texts().doctor.list.favorite } as const;
    return favorite ? [bookmark, ...offered] : offered;
  });
}
