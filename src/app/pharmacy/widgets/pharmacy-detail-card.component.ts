import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { openMapsApp } from '@vylo/core/store/core.actions';
import { AddressActionLinkComponent } from '@vylo/doctors/widgets/address-action-link.component';
import { ActionLinkComponent } from '@vylo/ui/cards/action-link.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import type { Pharmacy } from '../public/pharmacy';

/** Where a pharmacy is and how to reach it. */
@Component({
  selector: 'vylo-pharmacy-detail-card',
  imports: [ActionLinkComponent, AddressActionLinkComponent, CardComponent, PhoneActionLinkComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card [title]="pharmacy().name">
      @if (pharmacy().address; as address) {
        <vylo-address-action-link [address]="address" (mapLinkClicked)="openMap($event)" />
      }
      @if (pharmacy().telephone; as telephone) {
        <vylo-phone-action-link [telephone]="telephone" />
      }
      @if (pharmacy().email; as email) {
        <vylo-action-link icon="vylo-essential-mail" [linkText]="email" [href]="'mailto:' + email" />
      }
    </vylo-card>
  `,
  host: { class: 'stack' },
})
export class PharmacyDetailCardComponent {
  private readonly store = inject(Store);

  readonly pharmacy = input.required<Pharmacy>();

  protected openMap({ address }: { address: string }): void {
    this.store.dispatch(openMapsApp({ address }));
  }
}
