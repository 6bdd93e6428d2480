import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { FlowType } from '@vylo/booking/public/flow';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { BOOKING_HUB, selectLoading } from '@vylo/booking/public/flow-engine.store';
import { openOutside } from '@vylo/core/device/open-outside';
import { injectTexts } from '@vylo/core/texts/texts';
import { getShortAddress } from '@vylo/doctors/public/provider-labels';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PharmacyActions } from '../public/pharmacy.actions';
import { hasAvailability } from '../public/pharmacy-rules';
import { getServiceLabel } from '../public/pharmacy-search-form';
import { getPharmacyServiceByKey } from '../public/pharmacy-service-catalogue';
import { PharmacyServiceInfoComponent } from '../widgets/pharmacy-service-info.component';
import { injectServedPharmacy } from './inject-served-pharmacy';
import { PharmacyContainerComponent } from './pharmacy-container.component';

/** What else the app has for who asks about such a service. */
const RECOMMENDATIONS = {
  ALLERGY_CHECK: { icon: 'vylo-feature-allergies-l', link: '/allergies' },
  SKIN_CHECK: { icon: 'vylo-feature-skin-check-l', link: '/resources/pre-inappbrowser/dermatologie' },
} as const;

/** One service of a pharmacy, and the ways to get it there. */
@Component({
  selector: 'vylo-pharmacy-service-detail',
  imports: [
    ButtonComponent,
    LinkCardComponent,
    PageFrameComponent,
    PharmacyContainerComponent,
    PharmacyServiceInfoComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharmacy-service-detail.page.html',
})
export class PharmacyServiceDetailPage {
  private readonly store = inject(Store);
  private readonly services = inject(ServiceRepoService);
  private readonly served = injectServedPharmacy();
  private readonly key = inject(ActivatedRoute).snapshot.paramMap.get('serviceKey') ?? '';

  readonly ionViewWillEnter = this.served.load;

  protected readonly texts = injectTexts();
  protected readonly service = getPharmacyServiceByKey(this.key)?.service;
  protected readonly pharmacyId = this.served.id;
  protected readonly pharmacy = this.served.pharmacy;
  protected readonly isStarting = this.store.selectSignal(selectLoading);
  protected readonly title = computed(() => this.service && getServiceLabel(this.service, this.texts()));
  protected readonly isBookable = computed(
    () =>
      this.service !== undefined &&
      this.services.isActiveSync('PharmacyAppointmentBooking') &&
      hasAvailability(this.pharmacy()?.bookableServices, [this.service]),
  );
  protected readonly recommendation = computed(() => {
    if (this.service !== 'ALLERGY_CHECK' && this.service !== 'SKIN_CHECK') return undefined;
    return { ...RECOMMENDATIONS[this.service], ...this.texts().pharmacy.services[this.service] };
  });

  constructor() {
    if (!this.service) return;
    this.store.dispatch(PharmacyActions.pharmacyServiceDetailPageEntered({ pharmacyService: this.service }));
  }

  protected readonly book = (): void => {
    const pharmacy = this.pharmacy();
    if (!pharmacy || !this.service) return;
    this.store.dispatch(
      FlowEngineActions.flowStarted({
        flowType: FlowType.ONEDOC_PHARMACY_CREATE,
        data: {
          oneDocId: pharmacy.oneDocId,
          pharmacyName: pharmacy.name,
          pharmacyAddress: getShortAddress(pharmacy.address),
          providedServices: [this.service],
        },
        initialRoute: BOOKING_HUB,
      }),
    );
  };

  protected call(telephone: string): void {
    this.store.dispatch(PharmacyActions.callPharmacyForService());
    openOutside(`tel:${telephone}`);
  }
}
