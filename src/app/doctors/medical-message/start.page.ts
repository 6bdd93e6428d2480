import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { MedicalMessageActions } from '../public/medical-message.actions';

/** Says what messages to practices are good for. */
@Component({
  selector: 'vylo-start-medical-message',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    IonContent,
    IonFooter,
    PageToolbarComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        <vylo-feature-start-body
          featureType="MEDICAL_MESSAGES"
          [description]="texts().medicalMessage.startText"
          [providedBy]="texts().medicalMessage.serviceProvided"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'MedicalMessage.composeMessage'; checksCompleted: compose"
        [buttonText]="
          isGuest() ? texts().common.actions.createAccount : texts().medicalMessage.composeMessage
        "
        (buttonClick)="compose()"
      />
    </ion-footer>
  `,
})
export class MedicalMessageStartPage implements ViewWillEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);

  ionViewWillEnter(): void {
    this.store.dispatch(MedicalMessageActions.startMedicalMessagePageEntered());
  }

  protected readonly compose = (): void =>
    this.store.dispatch(go({ path: ['/medical-message/compose-message'] }));
}
