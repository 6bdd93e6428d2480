import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Spotlight } from '@vylo/home/public/layout-config';
import { SpotlightColor, SpotlightType } from '@vylo/home/public/spotlight-type';
import { SpotlightSwiperComponent } from '@vylo/home/widgets/spotlights/spotlight-swiper.component';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { selectIsNumberMissing } from '@vylo/telemedicine/public/telemedicine-number';
import { MissingNumberComponent } from '@vylo/telemedicine/widgets/missing-number.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VaccinationInfoServicesComponent } from '../info-services.component';

const card = (id: string, cardText: string, picture: string): Spotlight => ({
  id,
  hideable: false,
  frontside: {
    type: SpotlightType.IMAGE_TEXT,
    color: SpotlightColor.PRIMARY,
    cardText,
    imageUrl: `/assets/img/spotlight/vaccination-consultation-${picture}.jpg`,
  },
});

/** Says what the consultation is good for. */
@Component({
  selector: 'vylo-vaccination-consultation-start',
  imports: [
    ButtonComponent,
    CardComponent,
    MissingNumberComponent,
    PageFrameComponent,
    ServiceDirective,
    SpotlightSwiperComponent,
    VaccinationInfoServicesComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let start = texts().vaccination.consultation.start;
    <vylo-page-frame
      largeTitle
      defaultHref="/vaccination/services"
      [title]="texts().vaccination.common.services.CONSULTATION_AND_TRAVELING.label"
    >
      @if (isNumberMissing()) {
        <vylo-missing-number />
      }
      <vylo-spotlight-swiper [spotlights]="advantages()" />
      <h2>{{ start.label }}</h2>
      <vylo-card><div class="rich-text" [innerHTML]="start.note"></div></vylo-card>
      <vylo-vaccination-info-services [label]="texts().common.actions.moreInformation" />
      <vylo-button
        *vyloService="'VaccinationConsultation'"
        buttonRouterLink="/vaccination/consultation/steps"
        [buttonText]="isGuest() ? texts().common.actions.createAccount : texts().common.actions.continue"
        [disabled]="isNumberMissing()"
      />
    </vylo-page-frame>
  `,
})
export class VaccinationConsultationStartPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly isNumberMissing = this.store.selectSignal(selectIsNumberMissing);
  protected readonly advantages = computed(() => {
    const { note1, note2, note3, note4 } = this.texts().vaccination.consultation.start.spotlights;
    return [
      card('go_on_holiday_worry-free', note1, '01'),
      card('prevent_serious_diseases', note2, '02'),
      card('protect_yourself_and_those_around_you', note3, '03'),
      card('bill_your_insurance_correctly', note4, '04'),
    ];
  });
}
