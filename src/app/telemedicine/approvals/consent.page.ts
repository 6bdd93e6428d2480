import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageHeaderComponent } from '@vylo/ui/page/page-header.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';

/** Nothing can be reported before Kuravo may know of the person. */
@Component({
  selector: 'vylo-appointment-approval-consent',
  imports: [
    ButtonComponent,
    LegalAgreementComponent,
    PageFrameComponent,
    PageHeaderComponent,
    ProvidedByComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/appointment-approval/start">
      <vylo-page-header
        bigTitle
        icon="vylo-feature-datatransfer"
        [title]="texts().auth.profile.dataManagement.kuravo.title"
      />
      <p>{{ texts().appointmentApproval.consent.description }}</p>
      <vylo-legal-agreement
        [text]="texts().common.agree.disclosureOfMyDataToThirdParties"
        [isChecked]="termsAccepted()"
        (check)="termsAccepted.set($event)"
      />
      <vylo-provided-by [providedBy]="texts().common.messages.serviceProvidedBy + ' Kuravo'" />
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [disabled]="!termsAccepted()"
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class AppointmentApprovalConsentPage {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();
  protected readonly termsAccepted = signal(false);

  protected goOn(): void {
    this.store.dispatch(AppointmentApprovalActions.appointmentApprovalConsentContinueClicked());
  }
}
