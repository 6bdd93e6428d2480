import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { OrderMedicationButtonComponent } from './order-button.component';

/** Says how people get medicines without going to a doctor. */
@Component({
  selector: 'vylo-prescription-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    IonContent,
    IonFooter,
    OrderMedicationButtonComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <div class="flex-layout">
        @let description = texts().orderMedication.start.description;
        <vylo-feature-start-body
          featureType="ORDER_MEDICATION"
          [description]="
            hasKuravo()
              ? description.kuravo
              : description.other + '<p>' + texts().symptomchecker.result.messages.noTelmedProvider + '</p>'
          "
        />
      </div>
    </ion-content>
    <ion-footer>
      @if (hasKuravo()) {
        <vylo-order-medication-button />
      }
      <vylo-button
        type="secondary"
        buttonRouterLink="/prescription/info"
        [buttonText]="texts().common.actions.informYourself"
      />
    </ion-footer>
  `,
})
export class PrescriptionStartPage {
  protected readonly texts = injectTexts();
  protected readonly hasKuravo = inject(Store).selectSignal(selectHasKuravo);
}
