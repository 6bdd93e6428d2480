import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { callKidsLine } from './call-kids-line';

/** What parents want to know before they call. */
@Component({
  selector: 'vylo-medgate-kids-line-info',
  imports: [ButtonComponent, CardComponent, IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/telemedicine/medgate-kids-line-start"
      [title]="texts().services.MEDGATE_KIDS_LINE.title"
      [ionContent]="content"
    />
    <ion-content #content>
      <main class="flex-layout">
        @for (section of sections(); track section.title) {
          <h2>{{ section.title }}</h2>
          <vylo-card
            ><p>{{ section.text }}</p></vylo-card
          >
        }
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="texts().telemedicine.medgateKidsLine.actions.call" (buttonClick)="call()" />
    </ion-footer>
  `,
})
export class KidsLineInfoPage {
  protected readonly texts = injectTexts();
  protected readonly call = callKidsLine;
  protected readonly sections = computed(() => {
    const { info } = this.texts().telemedicine.medgateKidsLine;
    return [
      { title: info.forWhom, text: info.forWhomText },
      { title: info.whatWeOffer, text: info.whatWeOfferText },
      { title: info.whoAnswersThePhone, text: info.whoAnswersThePhoneText },
      { title: info.whatDoesItCost, text: info.whatDoesItCostText },
    ];
  });
}
