import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { callKidsLine, kidsLineNumber } from './call-kids-line';

/** What parents want to know before they call. */
@Component({
  selector: 'vylo-medgate-kids-line-info',
  imports: [ButtonComponent, CardComponent, PageFrameComponent, PlaceholderPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/telemedicine/medgate-kids-line-start"
      [title]="texts().services.MEDGATE_KIDS_LINE.title"
    >
      @for (section of sections(); track section.title) {
        <h2>{{ section.title }}</h2>
        <vylo-card
          ><p>{{ section.text }}</p></vylo-card
        >
      }
      <vylo-button
        icon="vylo-essential-phone"
        [buttonText]="texts().telemedicine.medgateKidsLine.actions.call | placeholder: { number }"
        (buttonClick)="call()"
      />
    </vylo-page-frame>
  `,
})
export class KidsLineInfoPage {
  protected readonly texts = injectTexts();
  protected readonly call = callKidsLine;
  protected readonly number = kidsLineNumber;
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
