import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VaccinationInfoServicesComponent } from './info-services.component';

/** The ways to a vaccination, and what is good to know before. */
@Component({
  selector: 'vylo-vaccination-services',
  imports: [LinkCardComponent, PageFrameComponent, VaccinationInfoServicesComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let vaccination = texts().vaccination;
    @let services = vaccination.common.services;
    <vylo-page-frame largeTitle defaultHref="/vaccination/start" [title]="texts().services.VACCINATION.title">
      <h2>{{ vaccination.services.subtitles.getVaccinated }}</h2>
      @if (hasKuravo()) {
        <vylo-link-card
          icon="vylo-feature-telemedicine"
          itemRouterLink="/vaccination/consultation/start"
          [name]="services.CONSULTATION_AND_TRAVELING.label"
          [description]="services.CONSULTATION_AND_TRAVELING.note"
        />
      }
      <vylo-link-card
        icon="vylo-dossier-appointment"
        itemRouterLink="/select-booking-flow/vaccination"
        [name]="services.VACCINATION_APPOINTMENTS.label"
        [description]="services.VACCINATION_APPOINTMENTS.note"
      />
      <vylo-vaccination-info-services [label]="vaccination.services.subtitles.getInformed" />
    </vylo-page-frame>
  `,
})
export class VaccinationServicesPage {
  protected readonly texts = injectTexts();
  protected readonly hasKuravo = inject(Store).selectSignal(selectHasKuravo);
}
