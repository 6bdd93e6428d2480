import { ChangeDetectionStrategy, Component } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** With whom a result can be talked over. */
@Component({
  selector: 'vylo-prevention-second-opinion-page',
  imports: [LinkCardComponent, PageFrameComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      @let secondOpinion = texts().prevention.secondOpinion;
      <h1>{{ secondOpinion.title }}</h1>
      <p>{{ secondOpinion.contactDoctor }}</p>
      <vylo-link-card
        icon="vylo-feature-telemedicine"
        itemRouterLink="/telemedicine"
        [name]="texts().services.TELEMEDICINE.title"
        [description]="secondOpinion.telemedicine.description"
      />
      <vylo-link-card
        icon="vylo-feature-doctor-search"
        itemRouterLink="/doctor/search"
        [name]="texts().services.DOCTOR_SEARCH.title"
        [description]="secondOpinion.myDoctors.description"
      />
      <vylo-link-card
        *vyloService="{ service: 'DoctorChat', accessCheck: false }"
        icon="vylo-feature-doctor-chat"
        itemRouterLink="/doctor-chat"
        [name]="texts().services.DOCTOR_CHAT.title"
        [description]="secondOpinion.doctorChat.description"
      />
    </vylo-page-frame>
  `,
})
export class SecondOpinionPage {
  protected readonly texts = injectTexts();
}
