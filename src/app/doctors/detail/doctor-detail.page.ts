import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { type Action, Store } from '@ngrx/store';
import { whenReturned } from '@vylo/core/device/resumed';
import { selectFeatureToggle } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import {
  selectBasicInsurance,
  selectIsCurrentProviderGatekeeper,
} from '@vylo/profile/public/profile.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { BookmarkComponent } from '@vylo/ui/cards/bookmark.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { injectDoctorOffers } from '../public/doctor-offers';
import {
  selectDoctorsInPracticeRequestState,
  selectIsNeededGatekeeperReferral,
} from '../public/doctor-item.selectors';
import { selectSelected } from '../public/doctor-item.store';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { HealthProvider } from '../public/health-provider';
import { injectPageDoctor } from '../public/page-doctor';
import { getDoctorName } from '../public/provider-labels';
import { getDoctorType, isDoctorActive } from '../public/provider-rules';
import { DoctorDetailCardComponent } from '../widgets/doctor-detail-card.component';
import { DoctorListItemCardComponent } from '../widgets/doctor-list-item-card.component';
import { getProviderActions } from './provider-actions';

/** One doctor or practice, and what the user can do with it. */
@Component({
  selector: 'vylo-doctor-detail',
  imports: [
    BookmarkComponent,
    DoctorDetailCardComponent,
    DoctorListItemCardComponent,
    HyperlinkPipe,
    ListItemComponent,
    LoadingContainerComponent,
    NoticeComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-detail.page.html',
})
export class DoctorDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly selected = this.store.selectSignal(selectSelected);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly toggles = this.store.selectSignal(selectFeatureToggle);
  private readonly offers = injectDoctorOffers();

  private readonly page = injectPageDoctor('id');
  protected readonly id = this.page.doctorId;
  protected readonly provider = this.page.doctor;
  protected readonly request = this.page.request;
  protected readonly texts = injectTexts();
  protected readonly isFamilyPractice = this.store.selectSignal(selectIsCurrentProviderGatekeeper(this.id));
  protected readonly isReferralNeedless = this.store.selectSignal(selectIsNeededGatekeeperReferral);
  protected readonly doctorsInPractice = this.store.selectSignal(selectDoctorsInPracticeRequestState);

  protected readonly isSelected = computed(() => this.selected().data === this.id);
  protected readonly title = computed(() => {
    const provider = this.provider();
    if (provider) return getDoctorName(provider) || provider.organization.name;
    const { common, services } = this.texts();
    return this.selected().error ? services.DOCTOR_SEARCH.title : common.messages.loading;
  });
  protected readonly isPractice = computed(() => {
    const provider = this.provider();
    return provider !== undefined && getDoctorType(provider) === 'organization';
  });
  protected readonly inactiveText = computed(() => {
    const provider = this.provider();
    const { inactivePractitioner, inactiveOrganization } = this.texts().doctor.detail;
    if (!provider || isDoctorActive(provider)) return undefined;
    return this.isPractice() ? inactiveOrganization : inactivePractitioner;
  });
  protected readonly actions = computed(() => {
    const provider = this.provider();
    if (!provider) return [];
    return getProviderActions(provider, {
      offers: this.offers(),
      insurance: this.insurance(),
      goScheduleAppointmentOnGab: this.toggles()?.['goScheduleAppointmentOnGab'],
      texts: this.texts(),
    });
  });

  constructor() {
    whenReturned(() => this.store.dispatch(DoctorPageActions.doctorDetailPageResumed({ doctorId: this.id })));
  }

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorPageActions.doctorDetailPageEntered({ doctorId: this.id }));
  }

  /** After a login, too, which may bring to light that it was done before. */
  protected readonly addToFavorites = (): void => {
    const doctor = this.provider();
    if (doctor && !doctor.favorite) this.store.dispatch(DoctorPageActions.addFavoriteDoctor({ doctor }));
  };

  protected toggleFavorite(): void {
    const doctor = this.provider();
    if (doctor?.favorite) this.store.dispatch(DoctorPageActions.removeFavoriteDoctor({ doctor }));
    else this.addToFavorites();
  }

  protected retry(): void {
    this.store.dispatch(DoctorPageActions.loadDoctorRetried({ doctorId: this.id }));
  }

  /** Rows that are dimmed have no action. */
  protected run(action: Action | undefined): void {
    if (action) this.store.dispatch(action);
  }

  protected open({ id }: HealthProvider): void {
    this.store.dispatch(DoctorPageActions.doctorCardClicked({ doctorId: id }));
  }
}
