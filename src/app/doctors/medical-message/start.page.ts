import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { MedicalMessageActions } from '../public/medical-message.actions';

/** Says what messages to practices are good for. */
@Component({
  selector: 'vylo-start-medical-message',
  imports: [ButtonComponent, FeatureStartBodyComponent, PageFrameComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="MEDICAL_MESSAGES"
        [description]="texts().medicalMessage.startText"
        [providedBy]="texts().medicalMessage.serviceProvided"
      />
      <vylo-button
        *vyloService="'MedicalMessage.composeMessage'; checksCompleted: compose"
        [buttonText]="
          isGuest() ? texts().common.actions.createAccount : texts().medicalMessage.composeMessage
        "
        (buttonClick)="compose()"
      />
    </vylo-page-frame>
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
