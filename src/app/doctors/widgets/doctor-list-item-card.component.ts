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
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { injectDoctorOffers } from '../public/doctor-offers';
import type { HealthProvider } from '../public/health-provider';
import {
  getDoctorName,
  getOrganizationName,
  getShortAddress,
  getSpecialtySummary,
} from '../public/provider-labels';
import { getDoctorType, isDoctorActive } from '../public/provider-rules';
import { getProviderIcons } from './provider-icons';

/** A doctor or practice in a list: the name, one line about it, and icons for what it offers. */
@Component({
  selector: 'vylo-doctor-list-item-card',
  imports: [CardComponent, CardTrackingDirective, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-list-item-card.component.html',
  styleUrl: './doctor-list-item-card.component.scss',
})
export class DoctorListItemCardComponent {
  private readonly insurance = inject(Store).selectSignal(selectBasicInsurance);
  private readonly offers = injectDoctorOffers();
  private readonly texts = injectTexts();

  readonly doctor = input.required<HealthProvider>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly showSpecialty = input(false, { transform: booleanAttribute });
  /** In place of the speciality. */
  readonly showAddress = input(false, { transform: booleanAttribute });
  readonly showDoctorItemIcons = input(true);

  readonly cardClicked = output<HealthProvider>();

  protected readonly title = computed(() => getDoctorName(this.doctor()) || this.doctor().organization.name);

  /** Markup. */
  protected readonly subtitle = computed(() => {
    const doctor = this.doctor();
    if (this.showAddress()) return escapeHtml(getShortAddress(doctor.organization.address));
    if (getDoctorType(doctor) === 'organization') return this.texts().doctor.practice;
    if (this.showSpecialty()) return getSpecialtySummary(this.texts(), doctor);
    return escapeHtml(getOrganizationName(doctor) ?? '');
  });

  /** Whoever is gone offers nothing any more. */
  protected readonly warning = computed(() => {
    const { inactivePractitioner, inactiveOrganization } = this.texts().doctor.list;
    if (isDoctorActive(this.doctor())) return undefined;
    return getDoctorType(this.doctor()) === 'doctor' ? inactivePractitioner : inactiveOrganization;
  });

  protected readonly icons = computed(() =>
    getProviderIcons(this.doctor(), this.offers(), this.insurance(), this.texts()),
  );
}
