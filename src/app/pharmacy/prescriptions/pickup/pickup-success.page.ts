import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PharmacyActions } from '../../public/pharmacy.actions';
import { selectEntities } from '../../public/pharmacy.store';
import { selectPrescriptionPickUpOrder } from '../../public/prescription.store';
import { OrderedMedicinesComponent } from '../ordered-medicines.component';
import { injectPagePrescription } from '../page-prescription';

/** The pharmacy has the order. */
@Component({
  selector: 'vylo-prescription-pickup-success',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    CheckboxComponent,
    OrderedMedicinesComponent,
    PageFrameComponent,
    PageResultContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame vyloBlockBack>
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-confirmation"
        [title]="texts().wallet.prescription.confirmation.yourOrderIsTransmitted"
        [text]="text()"
      >
        @if (prescription(); as prescription) {
          <vylo-ordered-medicines answer [prescription]="prescription" />
        }
        @if (canBeBookmarked()) {
          <vylo-checkbox
            [label]="texts().wallet.prescription.pickup.confirmation.addToFavorite"
            [checked]="isBookmarkWanted()"
            (vyloChange)="isBookmarkWanted.set($event)"
          />
        }
      </vylo-page-result-content>
      <vylo-button
        buttonRouterLink="/page/dossier"
        routerDirection="root"
        [buttonText]="texts().common.actions.finish"
        (buttonClick)="finish()"
      />
    </vylo-page-frame>
  `,
})
export class PickupSuccessPage {
  private readonly store = inject(Store);
  private readonly entities = this.store.selectSignal(selectEntities);
  /** As it was sent: the next may be begun while this page lies below. */
  private readonly order = this.store.selectSignal(selectPrescriptionPickUpOrder)();
  private readonly pharmacy = computed(() => this.entities()[this.order?.pharmacyId ?? '']);

  protected readonly texts = injectTexts();
  protected readonly prescription = injectPagePrescription(this.order?.prescriptionId).prescription;
  /** Until the pharmacy is loaded nobody knows whether it is bookmarked already. */
  protected readonly canBeBookmarked = computed(() => this.pharmacy()?.favorite === false);
  protected readonly isBookmarkWanted = signal(true);
  protected readonly text = computed(() => {
    const { id = '', name = '' } = this.pharmacy() ?? {};
    return fillPlaceholders(this.texts().wallet.prescription.confirmation.pickupInfo, {
      pharmacyLink: `/my-pharmacies/list/${encodeURIComponent(id)}`,
      pharmacyName: escapeHtml(name),
    });
  });

  protected finish(): void {
    const pharmacy = this.pharmacy();
    if (!pharmacy || !this.canBeBookmarked() || !this.isBookmarkWanted()) return;
    this.store.dispatch(PharmacyActions.addFavoritePharmacy({ pharmacy }));
  }
}
