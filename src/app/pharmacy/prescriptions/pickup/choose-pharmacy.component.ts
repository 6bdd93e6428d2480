import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { getShortAddress } from '@vylo/doctors/public/provider-labels';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import type { Pharmacy } from '../../public/pharmacy';
import { PrescriptionActions } from '../../public/prescription.actions';
import { PharmacyOpeningHoursComponent } from '../../widgets/pharmacy-opening-hours.component';

/** A pharmacy that can be looked at, or taken at once. */
@Component({
  selector: 'vylo-choose-pharmacy-list-item',
  imports: [ButtonComponent, CardComponent, CardTrackingDirective, PharmacyOpeningHoursComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card
      vyloCardTracking
      [pharmacy]="pharmacy()"
      [title]="pharmacy().name"
      [subtitle]="address()"
      (clickCard)="open()"
    >
      <div class="stack">
        @if (pharmacy().hoursOfOperation; as hours) {
          <vylo-pharmacy-opening-hours [hours]="hours" />
        }
        <vylo-button
          size="small"
          [buttonText]="texts().wallet.prescription.pickup.actions.choosePharmacy"
          (buttonClick)="choose()"
        />
      </div>
    </vylo-card>
  `,
  host: { class: 'stack' },
})
export class ChoosePharmacyListItemComponent {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();

  readonly pharmacy = input.required<Pharmacy>();
  /** What is picked up there. */
  readonly prescriptionId = input.required<string>();

  /** Markup. */
  protected readonly address = computed(() => escapeHtml(getShortAddress(this.pharmacy().address)));

  protected open(): void {
    this.store.dispatch(
      go({
        path: ['/prescription/pickup/search-pharmacy/detail', this.pharmacy().id],
        query: { prescription: this.prescriptionId() },
      }),
    );
  }

  protected choose(): void {
    const order = { prescriptionId: this.prescriptionId(), pharmacyId: this.pharmacy().id };
    this.store.dispatch(PrescriptionActions.pharmacyChooseClicked(order));
  }
}
