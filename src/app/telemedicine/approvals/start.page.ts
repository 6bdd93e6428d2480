import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { NotificationSettingsComponent } from '@vylo/profile/widgets/notification-settings.component';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';

@Component({
  selector: 'vylo-appointment-approval-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, NotificationSettingsComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="APPOINTMENT_APPROVAL"
        [description]="texts().appointmentApproval.start.description"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' Kuravo'"
      >
        <vylo-notification-settings [showEmail]="false" />
      </vylo-feature-start-body>
      <vylo-button [buttonText]="texts().common.actions.continue" (buttonClick)="goOn()" />
    </vylo-page-frame>
  `,
})
export class AppointmentApprovalStartPage {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();

  protected goOn(): void {
    this.store.dispatch(AppointmentApprovalActions.appointmentApprovalStartContinueClicked());
  }
}
