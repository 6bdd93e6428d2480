import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** What awaits the user. */
@Component({
  selector: 'vylo-vaccination-consultation-steps',
  imports: [ButtonComponent, CardComponent, IonContent, IonFooter, PageToolbarComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/vaccination/consultation/start"
      [title]="texts().vaccination.common.services.CONSULTATION_AND_TRAVELING.label"
      [ionContent]="content"
    />
    <ion-content #content>
      <main class="flex-layout">
        @for (step of steps(); track $index) {
          <vylo-card>
            <h2>{{ $index + 1 }}. {{ step.title }}</h2>
            <p>{{ step.shortDescription }}</p>
          </vylo-card>
        }
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'VaccinationConsultation'"
        buttonRouterLink="/vaccination/consultation/step-one-start"
        [buttonText]="texts().common.actions.getStarted"
      />
    </ion-footer>
  `,
})
export class VaccinationStepsPage {
  protected readonly texts = injectTexts();
  protected readonly steps = computed(() => {
    const { step1, step2, step3, step4 } = this.texts().vaccination.consultation.steps;
    return [step1, step2, step3, step4];
  });
}
