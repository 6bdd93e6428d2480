import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectFlowType } from '../public/flow-engine.store';
import { GenericBookingRegistry } from '../public/generic-booking-registry';
import { GenericStepDirective } from './generic-step.directive';

/** Says how booking works, where the backend wants that in the middle of a flow. */
@Component({
  selector: 'vylo-generic-info',
  imports: [ButtonComponent, CardComponent, PageFrameComponent, ProvidedByComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/"
      confirmClose
      [title]="texts().common.actions.bookAppointment"
      (leave)="step.abortFlow()"
    >
      <h2>{{ texts().common.messages.info }}</h2>
      <vylo-card>
        <div class="stack">
          <p>{{ texts().doctor.appointment.infoMain1 }}</p>
          <p>{{ texts().doctor.appointment.infoMain2 }}</p>
        </div>
      </vylo-card>
      @if (providedBy(); as name) {
        <vylo-provided-by [providedBy]="texts().common.messages.serviceProvidedBy + ' ' + name" />
      }
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [loading]="step.loading()"
        (buttonClick)="step.completeStep()"
      />
    </vylo-page-frame>
  `,
})
export class GenericInfoPage {
  private readonly flowType = inject(Store).selectSignal(selectFlowType);

  protected readonly step = inject<GenericStepDirective<'INFO_PAGE'>>(GenericStepDirective);
  protected readonly texts = injectTexts();
  protected readonly providedBy = computed(
    () =>
      Object.values(GenericBookingRegistry).find(({ createFlow, updateFlow }) =>
        [createFlow, updateFlow].includes(this.flowType()),
      )?.providedBy,
  );
}
