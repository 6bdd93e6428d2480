import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { Store } from '@ngrx/store';
import { isEqual } from '@vylo/core/store/is-equal';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { ownOrSearch } from '@vylo/ui/page/own-or-search';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { filter } from 'rxjs/operators';
import type { Pharmacy } from '../public/pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectMyPharmacyList } from '../public/pharmacy.selectors';
import type { PharmacySearchForm } from '../public/pharmacy-search';
import { searchFormFromQueryParams, toPharmacySearchParams } from '../public/pharmacy-search-form';
import { trackPharmacySearchInitiated } from '../public/pharmacy-search-tracking';
import { MyPharmaciesListComponent } from '../widgets/my-pharmacies-list.component';
import { PharmacySearchFormComponent } from '../widgets/pharmacy-search-form.component';

/** The user's own pharmacies, or the search for others. */
@Component({
  selector: 'vylo-pharmacy-search',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    IonContent,
    MyPharmaciesListComponent,
    NoticeComponent,
    PageToolbarComponent,
    PharmacySearchFormComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/"
      [title]="
        view.isFormShown() ? texts().services.PHARMACY_SEARCH.title : texts().pharmacy.myPharmacies.title
      "
      [ionContent]="content"
      [ownBack]="view.isAboveOwn()"
      (back)="view.isFormWanted.set(false)"
    />
    <ion-content #content>
      <div
        class="flex-layout"
        letsSwipe
        [vyloBlockBack]="view.isAboveOwn()"
        (backPress)="view.isFormWanted.set(false)"
      >
        @if (view.isFormShown()) {
          <vylo-notice type="info" [infoText]="texts().pharmacy.search.bookingNotice.body" />
          <vylo-card>
            <vylo-pharmacy-search-form [searchForm]="prefill()" (searchSubmit)="search($event)" />
          </vylo-card>
        } @else {
          <vylo-button
            type="secondary"
            [buttonText]="texts().pharmacy.myPharmacies.searchPharmacy"
            (buttonClick)="view.isFormWanted.set(true)"
          />
          <vylo-my-pharmacies-list (cardClicked)="open($event)" />
        }
      </div>
    </ion-content>
  `,
})
export class PharmacySearchPage {
  private readonly navigation = inject(NavController);
  private readonly store = inject(Store);
  private readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  /** An address that asks for nothing leads back to the form as the user has left it. */
  private readonly query = toSignal(
    inject(ActivatedRoute).queryParamMap.pipe(filter(({ keys }) => keys.length > 0)),
  );

  protected readonly texts = injectTexts();
  protected readonly prefill = computed(
    () =>
      searchFormFromQueryParams({
        name: this.query()?.get('name') ?? '',
        filter: this.query()?.getAll('filter'),
      }),
    { equal: isEqual },
  );
  protected readonly view = ownOrSearch(this.store.selectSignal(selectMyPharmacyList), () => {
    const { name, services } = this.prefill();
    return this.isPreview() || name !== '' || Object.keys(services).length > 0;
  });

  constructor() {
    this.store.dispatch(PharmacyActions.pharmacySearchPageEntered());
  }

  protected search(form: PharmacySearchForm): void {
    // The form is still there when the user comes back, even if a pharmacy has been bookmarked meanwhile.
    this.view.isFormWanted.set(true);
    const searchParams = toPharmacySearchParams(form);
    // Analytics counts what was asked for here apart from what was sent.
    trackPharmacySearchInitiated(searchParams);
    this.store.dispatch(
      PharmacyActions.searchPharmacies({ searchParams, append: false, location: form.location }),
    );
    void this.navigation.navigateForward('/my-pharmacies/list');
  }

  protected open({ id }: Pharmacy): void {
    this.store.dispatch(PharmacyActions.pharmacyCardClicked({ pharmacyId: id }));
  }
}
