import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { getShortAddress } from '@vylo/doctors/public/provider-labels';
import type { Pharmacy } from '@vylo/pharmacy/public/pharmacy';
import type { PharmacySearchForm } from '@vylo/pharmacy/public/pharmacy-search';
import { pharmacyServiceCategories } from '@vylo/pharmacy/public/pharmacy-service-catalogue';
import { PharmacyDetailCardComponent } from '@vylo/pharmacy/widgets/pharmacy-detail-card.component';
import { PharmacyOpeningHoursComponent } from '@vylo/pharmacy/widgets/pharmacy-opening-hours.component';
import { PharmacySelectorComponent } from '@vylo/pharmacy/widgets/pharmacy-selector.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { HealthServiceType } from '../public/health-service-type';
import { GenericStepDirective } from './generic-step.directive';

/** A pharmacy that offers the wanted services. */
@Component({
  selector: 'vylo-generic-location-select',
  imports: [
    ButtonComponent,
    CardComponent,
    PageFrameComponent,
    PharmacyDetailCardComponent,
    PharmacyOpeningHoursComponent,
    PharmacySelectorComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/"
      confirmClose
      [title]="step.data()?.title"
      [isBusy]="step.loading()"
    >
      @if (step.data()?.subtitle; as subtitle) {
        <h2>{{ subtitle }}</h2>
      }
      <vylo-card>
        <vylo-pharmacy-selector [preset]="preset()" [extras]="extras()" (vyloChange)="pharmacy.set($event)" />
      </vylo-card>
      @if (pharmacy(); as pharmacy) {
        <vylo-pharmacy-detail-card [pharmacy]="pharmacy" />
        @if (pharmacy.hoursOfOperation; as hours) {
          <vylo-pharmacy-opening-hours collapsible [hours]="hours" />
        }
      }
      <vylo-button
        [buttonText]="step.data()?.nextButtonText || texts().common.actions.continue"
        [disabled]="!pharmacy()"
        [loading]="step.loading()"
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class GenericLocationSelectPage {
  protected readonly step = inject<GenericStepDirective<'LOCATION_SELECT'>>(GenericStepDirective);
  protected readonly texts = injectTexts();

  protected readonly pharmacy = signal<Pharmacy | null>(null);
  protected readonly preset = computed(() => convertToPreset(this.step.data()?.options.map(({ id }) => id)));
  protected readonly extras = computed(() => ({
    prescriptionId: this.step.data()?.options[0]?.secondaryId ?? undefined,
  }));

  protected goOn(): void {
    const pharmacy = this.pharmacy();
    if (!pharmacy) return;
    const { oneDocId = '', name: label, id: secondaryId } = pharmacy;
    this.step.completeStep({ id: oneDocId, label, description: convertToAddress(pharmacy), secondaryId });
  }
}

const convertToPreset = (services: readonly HealthServiceType[] = []): Partial<PharmacySearchForm> => ({
  onlineBookable: true,
  services: Object.fromEntries(
    pharmacyServiceCategories
      .filter(({ value }) => services.some((service) => service === value))
      .map(({ key }) => [key, true]),
  ),
});

/** Half an address helps nobody. */
function convertToAddress({ address }: Pharmacy): string {
  const isComplete = address?.street && address.postalCode && address.city;
  return isComplete ? getShortAddress(address) : '';
}
