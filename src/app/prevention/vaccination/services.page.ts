import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { VaccinationInfoServicesComponent } from './info-services.component';

/** The ways to a vaccination, and what is good to know before. */
@Component({
  selector: 'vylo-vaccination-services',
  imports: [IonContent, LinkCardComponent, PageToolbarComponent, VaccinationInfoServicesComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let vaccination = texts().vaccination;
    @let services = vaccination.common.services;
    <vylo-page-toolbar
      defaultHref="/vaccination/start"
      [title]="texts().services.VACCINATION.title"
      [ionContent]="content"
    />
    <ion-content #content>
      <main class="flex-layout">
        <h2>{{ vaccination.services.subtitles.getVaccinated }}</h2>
        @if (hasKuravo()) {
          <vylo-link-card
            icon="vylo-feature-pharmacy-search"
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
      </main>
    </ion-content>
  `,
})
export class VaccinationServicesPage {
  protected readonly texts = injectTexts();
  protected readonly hasKuravo = inject(Store).selectSignal(selectHasKuravo);
}
