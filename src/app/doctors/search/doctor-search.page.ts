import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { isEqual } from '@vylo/core/store/is-equal';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectIsGatekeeperAvailableWithoutTelemed } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { ownOrSearch } from '@vylo/ui/page/own-or-search';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { filter } from 'rxjs/operators';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { selectMyDoctorsRequestState } from '../public/doctor-item.selectors';
import { DoctorPageActions } from '../public/doctor-page.actions';
import { type DoctorSearchForm, DoctorSearchType } from '../public/doctor-search';
import { mapSearchFormToSearchParams } from '../public/doctor-search-form';
import type { HealthProvider } from '../public/health-provider';
import { selectAllSpecialties, selectSpecialtiesByCode } from '../public/specialty.selectors';
import { DoctorSearchFormComponent } from '../widgets/doctor-search-form.component';
import { GatekeeperInfoComponent } from '../widgets/gatekeeper-info.component';
import { MyDoctorsListComponent } from '../widgets/my-doctors-list.component';

/** The user's own doctors, or the search for others. */
@Component({
  selector: 'vylo-doctor-search',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    DoctorSearchFormComponent,
    GatekeeperInfoComponent,
    IonContent,
    MyDoctorsListComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-search.page.html',
})
export class DoctorSearchPage {
  private readonly store = inject(Store);
  /** An address that asks for nothing leads back to the form as the user has left it. */
  private readonly query = toSignal(
    inject(ActivatedRoute).queryParamMap.pipe(filter(({ keys }) => keys.length > 0)),
  );
  private readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  private readonly specialtiesByCode = this.store.selectSignal(selectSpecialtiesByCode);

  protected readonly texts = injectTexts();
  protected readonly specialties = this.store.selectSignal(selectAllSpecialties);
  protected readonly hasFamilyPractice = this.store.selectSignal(selectIsGatekeeperAvailableWithoutTelemed);

  /** What the link to this page asks for. */
  protected readonly preset = computed(
    (): Partial<DoctorSearchForm> => ({
      name: this.query()?.get('name') ?? '',
      speciality: this.specialtiesByCode()[this.query()?.get('specialty') ?? ''] ?? null,
      bookable: this.query()?.get('bookable') === 'true',
    }),
    { equal: isEqual },
  );
  /** The family practice has just sent the user on. */
  protected readonly hasApproval = computed(() => this.query()?.get('from') === 'approval');
  protected readonly view = ownOrSearch(
    this.store.selectSignal(selectMyDoctorsRequestState),
    () => this.isPreview() || Object.values(this.preset()).some(Boolean),
  );

  constructor() {
    this.store.dispatch(DoctorPageActions.doctorSearchPageEntered());
  }

  protected search(form: DoctorSearchForm): void {
    // The form is still there when the user comes back, even if somebody has been bookmarked meanwhile.
    this.view.isFormWanted.set(true);
    this.store.dispatch(
      DoctorItemActions.searchDoctors({
        searchParams: mapSearchFormToSearchParams(form),
        searchType: DoctorSearchType.ORGANIZATION,
        location: form.location,
      }),
    );
  }

  protected open({ id }: HealthProvider): void {
    this.store.dispatch(DoctorPageActions.doctorCardClicked({ doctorId: id }));
  }
}
