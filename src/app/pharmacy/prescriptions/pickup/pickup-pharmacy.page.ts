import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { injectPharmacy } from '../../my-pharmacies/inject-pharmacy';
import { PharmacyAboutComponent } from '../../my-pharmacies/pharmacy-about.component';
import { PrescriptionActions } from '../../public/prescription.actions';

/** One pharmacy, before the user decides for it. */
@Component({
  selector: 'vylo-prescription-pickup-pharmacy-detail',
  imports: [ButtonComponent, PageFrameComponent, PharmacyAboutComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/my-pharmacies/search"
      confirmClose
      [title]="pharmacy()?.name ?? texts().services.PHARMACY_SEARCH.title"
      (leave)="abort()"
    >
      <vylo-pharmacy-about [pharmacyId]="id" />
      @if (pharmacy()) {
        <vylo-button
          [buttonText]="texts().wallet.prescription.pickup.actions.choosePharmacy"
          (buttonClick)="choose()"
        />
      }
    </vylo-page-frame>
  `,
})
export class PickupPharmacyDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly route = inject(ActivatedRoute);
  /** The page stays below others, and may get another prescription. */
  private readonly query = toSignal(this.route.queryParamMap);

  protected readonly id = this.route.snapshot.paramMap.get('pharmacyId') ?? '';
  protected readonly texts = injectTexts();
  protected readonly pharmacy = injectPharmacy(() => this.id);

  ionViewWillEnter(): void {
    this.store.dispatch(PrescriptionActions.detailPharmacyPageEntered({ pharmacyId: this.id }));
  }

  protected choose(): void {
    const prescriptionId = this.query()?.get('prescription');
    if (prescriptionId)
      this.store.dispatch(PrescriptionActions.pharmacyChooseClicked({ prescriptionId, pharmacyId: this.id }));
  }

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }
}
