import { ChangeDetectionStrategy, Component, computed, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsUserKnown, selectProfile } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PrescriptionActions } from '../../public/prescription.actions';
import { selectPrescriptionDeliveryOrder } from '../../public/prescription.store';
import { createDeliveryAddressForm, fillInHome, typedAddresses } from './address-form';
import { RecipientFieldsComponent } from './recipient-fields.component';

/** Where the user lives and where the medicines go. */
@Component({
  selector: 'vylo-prescription-delivery-address',
  imports: [
    ButtonComponent,
    CardComponent,
    CheckboxComponent,
    NoticeComponent,
    PageFrameComponent,
    ReactiveFormsModule,
    RecipientFieldsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './address.page.html',
})
export class PrescriptionDeliveryAddressPage {
  private readonly store = inject(Store);
  private readonly profile = this.store.selectSignal(selectProfile);
  private readonly isUserKnown = this.store.selectSignal(selectIsUserKnown);

  protected readonly prescriptionId = inject(ActivatedRoute).snapshot.paramMap.get('prescriptionId') ?? '';
  protected readonly texts = injectTexts();
  protected readonly form = createDeliveryAddressForm(
    this.profile(),
    this.store.selectSignal(selectPrescriptionDeliveryOrder)()?.typedAddresses,
  );
  /** A parcel needs a recipient. */
  protected readonly hasName = computed(() => {
    const { firstName, lastName } = this.profile() ?? {};
    return Boolean(firstName?.trim() && lastName?.trim());
  });
  protected readonly isNameMissing = computed(() => this.isUserKnown() && !this.hasName());

  constructor() {
    effect(() => fillInHome(this.form.controls.home, this.profile() ?? {}));
    const { prescriptionId } = this;
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => {
      const addresses = typedAddresses(this.form);
      this.store.dispatch(PrescriptionActions.deliveryAddressTyped({ prescriptionId, addresses }));
    });
  }

  protected abort(): void {
    this.store.dispatch(PrescriptionActions.deliveryOrPickUpProcessAborted());
  }

  protected openProfile(): void {
    this.store.dispatch(go({ path: ['/auth/profile/data/personal'] }));
  }

  protected keep(): void {
    const { home, other, isSentHome, saveToProfile } = this.form.getRawValue();
    const { street, zipCode, city } = home;
    this.store.dispatch(
      PrescriptionActions.deliveryAddressUpdated({
        prescriptionId: this.prescriptionId,
        billingAddress: home,
        deliveryAddress: isSentHome ? home : other,
        // What was not typed here may be newer in the profile.
        forProfile: saveToProfile && this.form.controls.home.dirty ? { street, zipCode, city } : null,
      }),
    );
  }
}
