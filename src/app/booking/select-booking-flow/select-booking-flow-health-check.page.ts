import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HEALTH_CHECK_SERVICE_KEYS } from '../public/health-service-type';

/** Which check the user wants. */
@Component({
  selector: 'vylo-select-booking-flow-health-check',
  imports: [ButtonComponent, CardComponent, PageFrameComponent, RadioGroupComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let healthCheck = texts().selectBookingFlow.healthCheck;
    <vylo-page-frame largeTitle defaultHref="/" confirmClose [title]="healthCheck.title">
      <h2 id="health-check">{{ healthCheck.description }}</h2>
      <vylo-card>
        <vylo-radio-group
          aria-labelledby="health-check"
          labelForTracking="health_check"
          [formControl]="healthCheckType"
          [options]="options()"
        />
      </vylo-card>
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [disabled]="!healthCheckType.value"
        [buttonRouterLink]="['/select-booking-flow', healthCheckType.value, 'info']"
      />
    </vylo-page-frame>
  `,
})
export class SelectBookingFlowHealthCheckPage {
  protected readonly texts = injectTexts();
  /** The check's name in addresses. */
  protected readonly healthCheckType = new FormControl<string | null>(null);
  protected readonly options = computed(() =>
    HEALTH_CHECK_SERVICE_KEYS.map(({ type, key }) => ({
      value: key,
      label: this.texts().pharmacy.services[type].title,
    })),
  );
}
