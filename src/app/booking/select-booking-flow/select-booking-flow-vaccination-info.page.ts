import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { RouterLink } from '@angular/router';
import { injectTexts } from '@vylo/core/texts/texts';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VACCINATION_SERVICE_KEYS } from '../public/health-service-type';
import { injectPrescriptionId } from './address';

/** Leads to what is good to know of each vaccination. */
@Component({
  selector: 'vylo-select-booking-flow-vaccination-info',
  imports: [ListItemComponent, PageFrameComponent, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/"
      confirmClose
      [title]="texts().selectBookingFlow.vaccination.info.title"
    >
      @for (vaccination of vaccinations; track vaccination.key) {
        <vylo-list-item
          trackingLabel="vaccination"
          [label]="texts().pharmacy.services[vaccination.type].title"
          [routerLink]="['/select-booking-flow', vaccination.key, 'info']"
          [queryParams]="query()"
        />
      }
    </vylo-page-frame>
  `,
})
export class SelectBookingFlowVaccinationInfoPage {
  private readonly prescriptionId = injectPrescriptionId();

  protected readonly texts = injectTexts();
  protected readonly vaccinations = VACCINATION_SERVICE_KEYS;
  protected readonly query = computed(() => ({ prescriptionId: this.prescriptionId() }));
}
