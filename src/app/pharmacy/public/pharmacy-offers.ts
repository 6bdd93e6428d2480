import { type Signal, computed, inject } from '@angular/core';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { type PharmacyServiceCategory, pharmacyServiceCategories } from './pharmacy-service-catalogue';

/** What people can look for and see at a pharmacy: vaccinations only as long as the app books them. */
export function injectShownCategories(): Signal<readonly PharmacyServiceCategory[]> {
  const services = inject(ServiceRepoService);
  return computed(() =>
    pharmacyServiceCategories.filter(
      ({ hidden, value }) =>
        !hidden && (value !== 'VACCINATIONS' || services.isActiveSync('VaccinationBooking')),
    ),
  );
}
