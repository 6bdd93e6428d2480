import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { go, inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ActionLinkComponent } from '@vylo/ui/cards/action-link.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { getHomeDeliveryPharmacyName } from '../public/home-delivery-pharmacy';
import type { Prescription } from '../public/prescription';

/** Which pharmacy has a prescription now, and where to ask it. */
@Component({
  selector: 'vylo-prescription-redeemed-card',
  imports: [ActionLinkComponent, CardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().wallet.prescription;
    <vylo-card>
      <div class="stack">
        <p>{{ sender() ? labels.redeemedDescriptionDelivery : labels.redeemedDescriptionPickUp }}</p>
        @if (pharmacy(); as pharmacy) {
          <div>
            <p class="label">{{ labels.pharmacy.search.pharmacy }}</p>
            <vylo-action-link
              icon="vylo-feature-pharmacy-search-s"
              [linkText]="sender() ?? pharmacy.name"
              (linkClicked)="open(pharmacy.id)"
            />
          </div>
        }
      </div>
    </vylo-card>
  `,
  styles: `
    :host {
      display: block;
    }

    .label {
      color: var(--vylo-color-neutral-80);
      font: var(--vylo-text-secondary);
    }
  `,
})
export class RedeemedCardComponent {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();

  readonly pharmacy = input<Prescription['pharmacy']>();

  /** Only pharmacies that send medicines home have one. */
  protected readonly sender = computed(() => getHomeDeliveryPharmacyName(this.pharmacy()?.id));

  protected open(pharmacyId: string): void {
    const sender = this.sender();
    this.store.dispatch(
      sender
        ? inAppBrowserOpen({ url: this.texts().wallet.prescription.pharmacy.delivery.faqLink[sender] })
        : go({ path: ['/my-pharmacies/list', pharmacyId] }),
    );
  }
}
