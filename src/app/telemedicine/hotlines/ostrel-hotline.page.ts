import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { openOutside } from '@vylo/core/device/open-outside';
import { environment } from '@vylo/core/settings/environment';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** The insurer's own line. */
@Component({
  selector: 'vylo-ostrel-hotline',
  imports: [ButtonComponent, FeatureStartBodyComponent, IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        <vylo-feature-start-body
          featureType="OSTREL_HOTLINE"
          [description]="texts().telemedicine.ostrelHotline.text"
          [providedBy]="texts().common.messages.serviceProvidedBy + ' Ostrel'"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="texts().telemedicine.callNow" (buttonClick)="call()" />
    </ion-footer>
  `,
})
export class OstrelHotlinePage {
  protected readonly texts = injectTexts();

  protected call(): void {
    openOutside(`tel:${environment.hotlines.ostrel}`);
  }
}
