import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** What awaits the user. */
@Component({
  selector: 'vylo-vaccination-consultation-steps',
  imports: [ButtonComponent, CardComponent, PageFrameComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/vaccination/consultation/start"
      [title]="texts().vaccination.common.services.CONSULTATION_AND_TRAVELING.label"
    >
      @for (step of steps(); track $index) {
        <vylo-card>
          <h2>{{ $index + 1 }}. {{ step.title }}</h2>
          <p>{{ step.shortDescription }}</p>
        </vylo-card>
      }
      <vylo-button
        *vyloService="'VaccinationConsultation'"
        buttonRouterLink="/vaccination/consultation/step-one-start"
        [buttonText]="texts().common.actions.getStarted"
      />
    </vylo-page-frame>
  `,
})
export class VaccinationStepsPage {
  protected readonly texts = injectTexts();
  protected readonly steps = computed(() => {
    const { step1, step2, step3, step4 } = this.texts().vaccination.consultation.steps;
    return [step1, step2, step3, step4];
  });
}
