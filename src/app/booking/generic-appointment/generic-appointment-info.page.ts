import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { BookingInfoComponent } from '../booking-info.component';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { selectLoading } from '../public/flow-engine.store';
import { getGenericBookingConfigByUrl } from '../public/generic-booking-registry';

/** Says how booking with this doctor works, before the backend leads through it. */
@Component({
  selector: 'vylo-generic-appointment-info',
  imports: [BookingInfoComponent, ButtonComponent, PageFrameComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './generic-appointment-info.page.html',
})
export class GenericAppointmentInfoPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly page = injectPageDoctor();

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly isStarting = this.store.selectSignal(selectLoading);
  protected readonly doctorId = this.page.doctorId;
  protected readonly doctor = this.page.doctor;
  protected readonly config = getGenericBookingConfigByUrl(
    inject(ActivatedRoute).snapshot.paramMap.get('type'),
  );

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorPageActions.genericAppointmentInfoPageEntered({ doctorId: this.doctorId }));
  }

  protected readonly onNext = (): void => {
    const { config, doctorId } = this;
    if (!config) return;
    this.store.dispatch(
      FlowEngineActions.flowStarted({
        flowType: config.createFlow,
        data: { practitionerId: doctorId },
        initialRoute: `/doctor/list/${doctorId}`,
      }),
    );
  };
}
