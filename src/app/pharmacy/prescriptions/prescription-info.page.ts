import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Spotlight, SpotlightSide } from '@vylo/home/public/layout-config';
import { SpotlightColor, SpotlightType } from '@vylo/home/public/spotlight-type';
import { SpotlightSwiperComponent } from '@vylo/home/widgets/spotlights/spotlight-swiper.component';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { OrderMedicationButtonComponent } from './order-button.component';

const card = (id: string, side: SpotlightSide): Spotlight => ({
  id,
  hideable: false,
  frontside: { color: SpotlightColor.PRIMARY, ...side },
});

/** How telemedicine comes to a prescription, and what others say of it. */
@Component({
  selector: 'vylo-prescription-info',
  imports: [
    AccordionComponent,
    HyperlinkPipe,
    OrderMedicationButtonComponent,
    PageFrameComponent,
    SpotlightSwiperComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let info = texts().orderMedication.info;
    <vylo-page-frame largeTitle defaultHref="/" [title]="texts().services.ORDER_MEDICATION.title">
      <h2>{{ info.advantages }}</h2>
      <vylo-accordion open [title]="info.when">
        <div class="rich-text" [innerHTML]="info.whenText | hyperlink"></div>
      </vylo-accordion>
      <vylo-accordion [title]="info.how">
        <div class="rich-text" [innerHTML]="hasKuravo() ? info.howTextKuravo : info.howTextOther"></div>
        @if (!hasKuravo()) {
          <p>{{ texts().symptomchecker.result.messages.noTelmedProvider }}</p>
        }
      </vylo-accordion>
      @if (hasKuravo()) {
        <vylo-accordion [title]="info.profit">
          <div class="rich-text" [innerHTML]="info.profitText"></div>
        </vylo-accordion>
      }
      <vylo-accordion [title]="info.cost">
        <div class="rich-text" [innerHTML]="info.costText"></div>
      </vylo-accordion>
      <vylo-spotlight-swiper [spotlights]="voices()" />
      @if (hasKuravo()) {
        <vylo-order-medication-button ngProjectAs="vylo-button" />
      }
    </vylo-page-frame>
  `,
})
export class PrescriptionInfoPage {
  protected readonly texts = injectTexts();
  protected readonly hasKuravo = inject(Store).selectSignal(selectHasKuravo);
  protected readonly voices = computed(() => {
    const { tease, bladderInfection, hayFever, eyeInfection } =
      this.texts().orderMedication.info.testimonials;
    const voice = (id: string, { text, testifier }: { text: string; testifier: string }) =>
      card(id, { type: SpotlightType.TESTIMONIAL, cardText: text, testifierText: testifier });
    return [
      card('bladder_infection_part_one', {
        type: SpotlightType.IMAGE_TEXT,
        cardText: tease,
        imageUrl: '/assets/img/spotlight/order-medication-spotlight.jpg',
      }),
      voice('bladder_infection_part_two', bladderInfection),
      voice('hay_fever', hayFever),
      voice('eye_infection', eyeInfection),
    ];
  });
}
