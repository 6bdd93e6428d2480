import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { selectFeatureToggle } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { injectDoctorOffers } from '@vylo/doctors/public/doctor-offers';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { DoctorSearchType } from '@vylo/doctors/public/doctor-search';
import { type HealthProvider, HealthProviderType } from '@vylo/doctors/public/health-provider';
import { isBookingHpdEnabled, isDoctorMedicosearchBookable } from '@vylo/doctors/public/provider-rules';
import { selectAllSpecialties } from '@vylo/doctors/public/specialty.selectors';
import { DoctorDetailCardComponent } from '@vylo/doctors/widgets/doctor-detail-card.component';
import { DoctorSelectorComponent } from '@vylo/doctors/widgets/doctor-selector.component';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectLoading } from '../public/flow-engine.store';
import { SelectBookingFlowActions } from '../public/select-booking-flow.actions';
import { selectSelectedDoctor } from '../public/select-booking-flow.store';
import { onHandleDoctorAppointment } from './booking-channel';

/** With whom the user wants an appointment, and what booking there means. */
@Component({
  selector: 'vylo-select-booking-flow-doctor',
  imports: [
    ButtonComponent,
    CardComponent,
    DoctorDetailCardComponent,
    DoctorSelectorComponent,
    LegalAgreementComponent,
    ListItemComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './select-booking-flow-doctor.page.html',
})
export class SelectBookingFlowDoctorPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly toggles = this.store.selectSignal(selectFeatureToggle);
  private readonly offers = injectDoctorOffers();

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly isStarting = this.store.selectSignal(selectLoading);
  protected readonly specialties = this.store.selectSignal(selectAllSpecialties);
  protected readonly searchType = DoctorSearchType.DOCTOR;
  protected readonly preset = { bookable: true };
  protected readonly filterOptions = { hideBookableFilters: true };

  protected readonly selected = this.store.selectSignal(selectSelectedDoctor);
  /** Practices are not booked, only their doctors. */
  protected readonly doctor = computed(() => {
    const doctor = this.selected();
    const isOffered = this.offers().booking && doctor?.type === HealthProviderType.ZR_PRACTITIONER;
    return isOffered && isBookingHpdEnabled(doctor) ? doctor : null;
  });
  /** What begins the booking. */
  protected readonly way = computed(() =>
    onHandleDoctorAppointment(this.doctor(), this.toggles()?.['goScheduleAppointmentOnGab']),
  );
  protected readonly opensAccount = computed(() => isDoctorMedicosearchBookable(this.doctor()));
  protected readonly hasAgreed = signal(false);
  protected readonly canGoOn = computed(() => this.way() !== undefined && this.hasAgreed());

  /** Each booking begins anew, also for those who come back from one. */
  ionViewWillEnter(): void {
    this.choose(null);
  }

  protected choose(doctor: HealthProvider | null): void {
    if (!doctor) this.hasAgreed.set(false);
    const { doctorReset, doctorSelected } = SelectBookingFlowActions;
    this.store.dispatch(doctor ? doctorSelected({ doctor }) : doctorReset());
    // A practice opens instead: its page leads to its doctors.
    if (doctor?.type === HealthProviderType.ZR_ORGANIZATION) {
      this.store.dispatch(DoctorPageActions.doctorCardClicked({ doctorId: doctor.id }));
    }
  }

  /** Who has just created an account on the way has not agreed yet. */
  protected readonly goOn = (): void => {
    const way = this.way();
    if (way && this.hasAgreed()) this.store.dispatch(way);
  };
}
