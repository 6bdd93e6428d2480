import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { injectTexts } from '@vylo/core/texts/texts';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import type { Pharmacy } from '../public/pharmacy';
import { categoryMatchesServices, getServicesOfFilter, hasAvailability } from '../public/pharmacy-rules';
import { getServiceLabel } from '../public/pharmacy-search-form';
import { type PharmacyServiceCategory, getPharmacyServiceByKey } from '../public/pharmacy-service-catalogue';

/** What a pharmacy offers, of all that there is to be had. Each row leads to more about it. */
@Component({
  selector: 'vylo-pharmacy-services',
  imports: [ListItemComponent, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (rows().length > 0) {
      @if (title()) {
        <h2>{{ title() }}</h2>
      }
      <div>
        @for (row of rows(); track row.url) {
          <vylo-list-item
            [icon]="row.icon"
            [label]="row.label"
            [note]="row.isBookable ? texts().pharmacy.services.onlineBooking : undefined"
            [noteIcon]="row.isBookable ? 'vylo-essential-calendar' : undefined"
            [routerLink]="row.url"
            [queryParams]="{ pharmacy: pharmacy().id }"
          />
        }
      </div>
    }
  `,
  host: { class: 'stack' },
})
export class PharmacyServicesComponent {
  protected readonly texts = injectTexts();

  readonly pharmacy = input.required<Pharmacy>();
  readonly categories = input.required<readonly PharmacyServiceCategory[]>();
  readonly title = input<string>();

  protected readonly rows = computed(() => {
    const { services, bookableServices } = this.pharmacy();
    return this.categories()
      .filter(({ value }) => categoryMatchesServices(value, services))
      .map(({ key, value, icon }) => ({
        icon,
        label: getServiceLabel(value, this.texts()),
        url: getPharmacyServiceByKey(key)?.url,
        isBookable: hasAvailability(bookableServices, getServicesOfFilter(value)),
      }));
  });
}
