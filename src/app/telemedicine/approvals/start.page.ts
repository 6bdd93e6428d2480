import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { NotificationSettingsComponent } from '@vylo/profile/widgets/notification-settings.component';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';

@Component({
  selector: 'vylo-appointment-approval-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    IonContent,
    IonFooter,
    NotificationSettingsComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        <vylo-feature-start-body
          featureType="APPOINTMENT_APPROVAL"
          [description]="texts().appointmentApproval.start.description"
          [providedBy]="texts().common.messages.serviceProvidedBy + ' Kuravo'"
        >
          <vylo-notification-settings [showEmail]="false" />
        </vylo-feature-start-body>
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="texts().common.actions.continue" (buttonClick)="goOn()" />
    </ion-footer>
  `,
})
export class AppointmentApprovalStartPage {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();

  protected goOn(): void {
    this.store.dispatch(AppointmentApprovalActions.appointmentApprovalStartContinueClicked());
  }
}
