import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** Says how the app helps with vaccinations. */
@Component({
  selector: 'vylo-vaccination-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let start = texts().vaccination.start;
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        <vylo-feature-start-body
          featureType="VACCINATION"
          [description]="hasKuravo() ? start.description.kuravo : start.description.other"
          [providedBy]="texts().common.messages.serviceProvidedBy + ' Vylo'"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button buttonRouterLink="/vaccination/services" [buttonText]="texts().common.actions.continue" />
    </ion-footer>
  `,
})
export class VaccinationStartPage {
  protected readonly texts = injectTexts();
  protected readonly hasKuravo = inject(Store).selectSignal(selectHasKuravo);
}
