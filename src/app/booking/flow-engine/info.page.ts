import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { GenericStepDirective } from './generic-step.directive';

/** Says what booking gives the user. There is nothing to answer. */
@Component({
  selector: 'vylo-generic-info',
  imports: [ButtonComponent, CardComponent, IonContent, IonFooter, PageToolbarComponent],
  hostDirectives: [GenericStepDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/"
      confirmClose
      [title]="texts().common.actions.bookAppointment"
      [ionContent]="content"
      (leave)="step.abortFlow()"
    />
    <ion-content #content>
      <main class="flex-layout">
        <h2>{{ texts().common.messages.info }}</h2>
        <vylo-card>
          <div class="stack">
            <p>{{ texts().doctor.appointment.infoMain1 }}</p>
            <p>{{ texts().doctor.appointment.infoMain2 }}</p>
          </div>
        </vylo-card>
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [loading]="step.loading()"
        (buttonClick)="step.completeStep()"
      />
    </ion-footer>
  `,
})
export class GenericInfoPage {
  protected readonly texts = injectTexts();
  protected readonly step = inject<GenericStepDirective<'INFO_PAGE'>>(GenericStepDirective);
}
