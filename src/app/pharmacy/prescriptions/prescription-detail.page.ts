import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { openMapsApp } from '@vylo/core/store/core.actions';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { formatAddress } from '@vylo/doctors/public/provider-labels';
import { selectItems } from '@vylo/dossier/public/dossier.selectors';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { StatusLabelComponent, type StatusLabelColor } from '@vylo/ui/buttons/status-label.component';
import { ActionLinkComponent } from '@vylo/ui/cards/action-link.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import {
  PrescriptionStatus,
  hasMedicines,
  isVaccinationPrescription,
  patientOf,
} from '../public/prescription';
import { PrescriptionActions } from '../public/prescription.actions';
import { PrescriptionMedicationsCardComponent } from './medications-card.component';
import { MissingPrescriptionComponent } from './missing-prescription.component';
import { injectOtherPatient } from './other-patient';
import { injectPagePrescription } from './page-prescription';
import { PrescriptionPatientCardComponent } from './patient-card.component';
import { RedeemedCardComponent } from './redeemed-card.component';

const COLORS: Readonly<Partial<Record<string, StatusLabelColor>>> = {
  [PrescriptionStatus.READY_TO_ORDER]: '-state-active',
  [PrescriptionStatus.REDEEMED]: '-state-redeemed',
  [PrescriptionStatus.PROCESSING]: '-state-processing',
  [PrescriptionStatus.EXPIRED]: '-state-expired',
};

/** One prescription, and the way to what it names. */
@Component({
  selector: 'vylo-prescription-detail',
  imports: [
    ActionLinkComponent,
    ButtonComponent,
    CardComponent,
    MissingPrescriptionComponent,
    NoticeComponent,
    PageFrameComponent,
    PhoneActionLinkComponent,
    PlaceholderPipe,
    PrescriptionMedicationsCardComponent,
    PrescriptionPatientCardComponent,
    RadioGroupComponent,
    RedeemedCardComponent,
    StatusLabelComponent,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './prescription-detail.page.html',
})
export class PrescriptionDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly page = injectPagePrescription();

  protected readonly texts = injectTexts();
  protected readonly escapeHtml = escapeHtml;
  protected readonly formatAddress = formatAddress;
  protected readonly hasKuravo = this.store.selectSignal(selectHasKuravo);
  protected readonly prescription = this.page.prescription;
  protected readonly hasVaccine = computed(() => isVaccinationPrescription(this.prescription()));
  protected readonly hasMedicines = computed(() => hasMedicines(this.prescription()));
  private readonly entries = this.store.selectSignal(selectItems);
  /** Whoever comes back for the medicines must not book it twice. */
  protected readonly isVaccinationBooked = computed(() =>
    this.entries().some((entry) => 'prescriptionId' in entry && entry.prescriptionId === this.page.id),
  );
  protected readonly otherPatient = injectOtherPatient(this.prescription);
  protected readonly patient = computed(() => patientOf(this.prescription()));
  protected readonly status = computed(() => {
    const status = this.prescription()?.status ?? '';
    return {
      text: textAt(this.texts().wallet.prescription.status, status),
      color: COLORS[status] ?? '',
    };
  });

  protected readonly deliveryMethod = signal<unknown>(null);
  protected readonly deliveryMethods = computed(() => {
    const texts = this.texts().wallet.prescription;
    return [
      {
        value: 'delivery',
        label: texts.orderMethodDelivery,
        description: texts.orderMethodDeliveryDescription,
        icon: 'vylo-essential-delivery' as const,
      },
      {
        value: 'pickUp',
        label: texts.orderMethodPickUp,
        description: texts.orderMethodPickUpDescription,
        icon: 'vylo-essential-pick-up' as const,
      },
    ];
  });

  ionViewWillEnter(): void {
    this.store.dispatch(PrescriptionActions.prescriptionDetailEntered({ itemId: this.page.id }));
  }

  protected openMap(address: string): void {
    this.store.dispatch(openMapsApp({ address }));
  }

  protected requestNew(): void {
    this.store.dispatch(PrescriptionActions.orderNewPrescriptionClicked());
  }

  protected order(): void {
    const { deliverPrescriptionClicked, pickupPrescriptionClicked } = PrescriptionActions;
    const start =
      this.deliveryMethod() === 'delivery' ? deliverPrescriptionClicked : pickupPrescriptionClicked;
    this.store.dispatch(start({ prescriptionId: this.page.id }));
  }

  protected bookVaccination(): void {
    const prescriptionId = this.page.id;
    this.store.dispatch(PrescriptionActions.startVaccinationAppointmentBooking({ prescriptionId }));
  }
}
