import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { getPharmacyServiceByKey } from '@vylo/pharmacy/public/pharmacy-service-catalogue';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { FlowType } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { BOOKING_HUB, selectLoading } from '../public/flow-engine.store';
import { chosenServices } from './address';

/** What the user confirms before vaccinations, or the service that the address names, are booked. */
@Component({
  selector: 'vylo-select-booking-flow-condition',
  imports: [ButtonComponent, CardComponent, PageFrameComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/" [title]="textOf('title')">
      @if (textOf('condition.paragraphContent'); as conditions) {
        <h2>{{ textOf('condition.paragraphTitle') }}</h2>
        <vylo-card><div class="stack" [innerHTML]="conditions"></div></vylo-card>
      }
      <vylo-button
        *vyloService="service ? 'PharmacyAppointmentBooking' : 'VaccinationBooking'; checksCompleted: confirm"
        [buttonText]="texts().common.actions.confirm"
        [loading]="isStarting()"
        (buttonClick)="confirm()"
      />
    </vylo-page-frame>
  `,
})
export class SelectBookingFlowConditionPage {
  private readonly store = inject(Store);
  private readonly route = inject(ActivatedRoute);

  protected readonly texts = injectTexts();
  protected readonly isStarting = this.store.selectSignal(selectLoading);
  protected readonly service = getPharmacyServiceByKey(this.route.snapshot.paramMap.get('serviceKey') ?? '')
    ?.service;

  protected readonly confirm = (): void => {
    const { queryParamMap } = this.route.snapshot;
    this.store.dispatch(
      FlowEngineActions.flowStarted({
        flowType: FlowType.ONEDOC_PHARMACY_CREATE,
        data: {
          providedServices: this.service ? [this.service] : chosenServices(queryParamMap),
          prescriptionId: queryParamMap.get('prescriptionId'),
        },
        initialRoute: BOOKING_HUB,
      }),
    );
  };

  protected textOf(key: string): string | undefined {
    return textAt(this.texts().pharmacy.services, `${this.service ?? 'group.VACCINATIONS'}.${key}`);
  }
}
