import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { ProviderAddress } from '../public/health-provider';
import { getShortAddress } from '../public/provider-labels';
import { ActionLinkComponent } from '@vylo/ui/cards/action-link.component';

@Component({
  selector: 'vylo-address-action-link',
  imports: [ActionLinkComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-action-link
      icon="vylo-essential-location"
      [linkText]="line()"
      (linkClicked)="mapLinkClicked.emit({ address: line() })"
    />
  `,
  host: { class: 'stack' },
})
export class AddressActionLinkComponent {
  readonly address = input.required<ProviderAddress>();

  readonly mapLinkClicked = output<{ address: string }>();

  protected readonly line = computed(() => getShortAddress(this.address()));
}
