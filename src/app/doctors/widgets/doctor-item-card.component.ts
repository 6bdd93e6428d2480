import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { openMapsApp } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { type StatusLabel, StatusLabelComponent } from '@vylo/ui/buttons/status-label.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import type { HealthProvider } from '../public/health-provider';
import { getShortAddress } from '../public/provider-labels';
import { canReceiveDocuments, getConnectableName, isConnected } from '../public/provider-rules';
import { AddressActionLinkComponent } from './address-action-link.component';

/** A connected doctor or practice that documents can be sent to. */
@Component({
  selector: 'vylo-doctor-item-card',
  imports: [AddressActionLinkComponent, CardTrackingDirective, StatusLabelComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-item-card.component.html',
  styleUrl: './doctor-item-card.component.scss',
  host: { '[class.-selected]': 'selected()', '[class.-disabled]': 'disabled()' },
})
export class DoctorItemCardComponent {
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly doctor = input.required<HealthProvider>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly selected = input(false, { transform: booleanAttribute });

  readonly cardClicked = output<HealthProvider>();

  protected readonly name = computed(() => getConnectableName(this.doctor()));
  protected readonly address = computed(() => getShortAddress(this.doctor().organization.address));
  protected readonly status = computed((): StatusLabel | undefined => {
    const { connect, document } = this.texts().doctor;
    if (!canReceiveDocuments(this.doctor())) return { text: document.cannotReceive, color: '-linen' };
    return isConnected(this.doctor()) ? { text: connect.states.CONNECTED, color: '-green' } : undefined;
  });

  protected openMap(address: string): void {
    this.store.dispatch(openMapsApp({ address }));
  }
}
