import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { BookmarkComponent } from '@vylo/ui/cards/bookmark.component';
import { PharmacyActions } from '../public/pharmacy.actions';
import { PharmacyDetailCardComponent } from '../widgets/pharmacy-detail-card.component';
import { PharmacyOpeningHoursComponent } from '../widgets/pharmacy-opening-hours.component';
import { injectPharmacy } from './inject-pharmacy';
import { PharmacyContainerComponent } from './pharmacy-container.component';

/** Where a pharmacy is and when it is open, and the way to remember it. What else there is to say stands below. */
@Component({
  selector: 'vylo-pharmacy-about',
  imports: [
    BookmarkComponent,
    PharmacyContainerComponent,
    PharmacyDetailCardComponent,
    PharmacyOpeningHoursComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-pharmacy-container [pharmacyId]="pharmacyId()">
      @if (pharmacy(); as pharmacy) {
        <vylo-bookmark
          *vyloService="'PharmacySearch.addToBookmarks'; item: pharmacy.id; checksCompleted: addToFavorites"
          [selected]="pharmacy.favorite"
          (toggleFavorite)="toggleFavorite()"
        />
        <vylo-pharmacy-detail-card [pharmacy]="pharmacy" />
        @if (pharmacy.hoursOfOperation; as hours) {
          <vylo-pharmacy-opening-hours collapsible [hours]="hours" />
        }
      }
      <ng-content />
    </vylo-pharmacy-container>
  `,
  host: { class: 'stack' },
})
export class PharmacyAboutComponent {
  private readonly store = inject(Store);

  readonly pharmacyId = input.required<string>();
  protected readonly pharmacy = injectPharmacy(() => this.pharmacyId());

  /** After a login, too, which may bring to light that it was done before. */
  protected readonly addToFavorites = (): void => {
    const pharmacy = this.pharmacy();
    if (pharmacy && !pharmacy.favorite)
      this.store.dispatch(PharmacyActions.addFavoritePharmacy({ pharmacy }));
  };

  protected toggleFavorite(): void {
    const pharmacy = this.pharmacy();
    if (pharmacy?.favorite) this.store.dispatch(PharmacyActions.removeFavoritePharmacy({ pharmacy }));
    else this.addToFavorites();
  }
}
