import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type Action, Store } from '@ngrx/store';
import { backAnimated, go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { getServiceLabel } from '@vylo/pharmacy/public/pharmacy-search-form';
import { getPharmacyServiceByKey } from '@vylo/pharmacy/public/pharmacy-service-catalogue';
import { PharmacyServiceInfoComponent } from '@vylo/pharmacy/widgets/pharmacy-service-info.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { FlowType } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { BOOKING_HUB, selectLoading } from '../public/flow-engine.store';
import { isHealthCheck, isVaccination } from '../public/health-service-type';
import { injectPrescriptionId } from './address';

/** What is good to know of a health check or a vaccination before it is booked. */
@Component({
  selector: 'vylo-select-booking-flow-info',
  imports: [ButtonComponent, PageFrameComponent, PharmacyServiceInfoComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/" [title]="title()">
      @if (service) {
        <vylo-pharmacy-service-info [service]="service" />
      }
      <vylo-button
        *vyloService="isVaccination ? '' : 'PharmacyAppointmentBooking'; checksCompleted: goOn"
        [buttonText]="buttonText()"
        [loading]="isStarting()"
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class SelectBookingFlowInfoPage {
  private readonly store = inject(Store);
  private readonly prescriptionId = injectPrescriptionId();
  private readonly key = inject(ActivatedRoute).snapshot.paramMap.get('serviceKey') ?? '';
  protected readonly service = getPharmacyServiceByKey(this.key)?.service;
  protected readonly isVaccination = this.service !== undefined && isVaccination(this.service);

  protected readonly texts = injectTexts();
  protected readonly isStarting = this.store.selectSignal(selectLoading);
  protected readonly title = computed(() => this.service && getServiceLabel(this.service, this.texts()));
  protected readonly buttonText = computed(() => {
    const { continue: next, continueBooking } = this.texts().common.actions;
    return this.isVaccination ? continueBooking : next;
  });

  protected readonly goOn = (): void => this.store.dispatch(this.next());

  private next(): Action {
    const query = { prescriptionId: this.prescriptionId() };
    // Several can be had at once: they are ticked there.
    if (this.isVaccination) return backAnimated({ path: ['/select-booking-flow/vaccination'], query });
    if (this.service && isHealthCheck(this.service)) {
      return FlowEngineActions.flowStarted({
        flowType: FlowType.ONEDOC_PHARMACY_CREATE,
        data: { providedService: this.service },
        initialRoute: BOOKING_HUB,
      });
    }
    return go({ path: ['/select-booking-flow', this.key, 'conditions'], query });
  }
}
