import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { GenericStepDirective } from './generic-step.directive';

/** A button for each answer. */
@Component({
  selector: 'vylo-generic-button-select',
  imports: [ButtonComponent, CardComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/"
      confirmClose
      [title]="step.data()?.title"
      (leave)="step.abortFlow()"
    >
      <h2>{{ texts().doctor.appointment.goschedule.treatment.selectTreatment }}</h2>
      <vylo-card class="stack">
        @for (answer of step.data()?.options; track answer) {
          <vylo-button
            trackingLabel="treatment"
            [buttonText]="answer"
            [disabled]="step.loading()"
            (buttonClick)="step.completeStep({ answer })"
          />
        }
      </vylo-card>
    </vylo-page-frame>
  `,
})
export class GenericButtonSelectPage {
  protected readonly step = inject<GenericStepDirective<'BUTTON_SELECT'>>(GenericStepDirective);
  protected readonly texts = injectTexts();
}
