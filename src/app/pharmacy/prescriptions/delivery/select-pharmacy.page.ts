import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectInsuranceCluster, selectPerson } from '@vylo/profile/public/profile.selectors';
import { isSomebodyElse } from '@vylo/profile/public/person';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ImageButtonComponent } from '@vylo/ui/buttons/image-button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HomeDeliveryPharmacy, type HomeDeliveryPharmacyName } from '../../public/home-delivery-pharmacy';
import { PrescriptionActions } from '../../public/prescription.actions';
import { injectPagePrescription } from '../page-prescription';

const PHARMACIES: readonly { name: HomeDeliveryPharmacyName; image: string }[] = [
  { name: 'Amavita', image: '/assets/img/pharmacies/amavita.svg' },
  { name: 'MediService', image: '/assets/img/pharmacies/mediService.svg' },
  { name: 'ZurRose', image: '/assets/img/pharmacies/zurRose.svg' },
];

/** Who sends the medicines home. */
@Component({
  selector: 'vylo-prescription-delivery-select-pharmacy',
  imports: [ButtonComponent, CardComponent, ImageButtonComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().wallet.prescription.selectPharmacy;
    <vylo-page-frame largeTitle defaultHref="/" confirmClose [title]="labels.title" (leave)="abort()">
      <h2 id="which-pharmacy">{{ labels.subtitle }}</h2>
      <div class="pharmacies" role="group" aria-labelledby="which-pharmacy">
        @for (pharmacy of pharmacies; track pharmacy.name) {
          <vylo-image-button
            [alt]="pharmacy.name"
            [image]="pharmacy.image"
            [selected]="pharmacy.name === selected()"
            (buttonClick)="selected.set(pharmacy.name)"
          />
        }
      </div>
      <vylo-card>
        <div class="rich-text" aria-live="polite" [innerHTML]="info()"></div>
      </vylo-card>
      <vylo-button
        [buttonRouterLink]="['/prescription/delivery/address', prescriptionId]"
        [buttonText]="texts().common.actions.continue"
        (buttonClick)="keep()"
      />
    </vylo-page-frame>
  `,
  styles: `
    .pharmacies {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(5.625rem, 1fr));
      gap: var(--vylo-space-s);
    }
  `,
})
export class PrescriptionDeliverySelectPharmacyPage {
  private readonly store = inject(Store);
  private readonly cluster = this.store.selectSignal(selectInsuranceCluster);
  private readonly page = injectPagePrescription();
  private readonly user = this.store.selectSignal(selectPerson);

  protected readonly prescriptionId = this.page.id;
  protected readonly texts = injectTexts();
  protected readonly pharmacies = PHARMACIES;
  protected readonly selected = signal<HomeDeliveryPharmacyName>('Amavita');
  /** Partner insurers have agreements of their own. How anybody but the user is insured nobody knows. */
  protected readonly info = computed(() => {
    const offers = this.texts().wallet.prescription.selectPharmacy[this.selected()];
    const prescription = this.page.prescription();
    const isOwn = prescription && !isSomebodyElse(prescription.patient ?? {}, this.user());
    const cluster = isOwn && this.cluster();
    return (cluster === 'DUROMEL' || cluster === 'TESSAN' ? offers[cluster] : offers.OTHER).info;
  });

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }

  protected keep(): void {
    const { prescriptionId } = this;
    const pharmacyId = HomeDeliveryPharmacy[this.selected()];
    this.store.dispatch(PrescriptionActions.selectOnlinePharmacy({ prescriptionId, pharmacyId }));
  }
}
