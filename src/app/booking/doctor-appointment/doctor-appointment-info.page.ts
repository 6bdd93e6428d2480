import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { takesNoNewPatients } from '@vylo/doctors/public/provider-rules';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { BookingInfoComponent } from '../booking-info.component';
import { MedicosearchAppointmentActions } from '../public/medicosearch-appointment.actions';

/** Says how booking with this doctor works, and who gets the user's data for it. */
@Component({
  selector: 'vylo-doctor-appointment-info',
  imports: [
    BookingInfoComponent,
    ButtonComponent,
    LegalAgreementComponent,
    NoticeComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-appointment-info.page.html',
})
export class DoctorAppointmentInfoPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly page = injectPageDoctor();

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly termsAccepted = signal(false);
  protected readonly doctorId = this.page.doctorId;
  protected readonly doctor = this.page.doctor;
  /** Said here, too: not everybody comes from the doctor's own page. */
  protected readonly takesNoNewPatients = computed(() => takesNoNewPatients(this.doctor()));

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorPageActions.appointmentInfoPageEntered({ doctorId: this.doctorId }));
  }

  /** Who has just created an account on the way has not agreed yet. */
  protected readonly goToBooking = (): void => {
    if (!this.termsAccepted()) return;
    this.store.dispatch(MedicosearchAppointmentActions.goToBookingClicked({ doctorId: this.doctorId }));
  };
}
