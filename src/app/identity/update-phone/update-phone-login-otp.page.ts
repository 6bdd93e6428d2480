import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { AuthMfaFormComponent } from '../sms-code/auth-mfa-form.component';
import { UpdatePhoneActions } from '../public/update-phone.actions';

/** The code goes to the current number as the page opens. */
@Component({
  selector: 'vylo-update-phone-login-otp-page',
  imports: [AuthMfaFormComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      defaultHref="/auth/profile/data"
      [title]="texts().auth.updatePhone.title"
      [heading]="texts().auth.updatePhone.enterCode"
    >
      <p>{{ texts().auth.updatePhone.codeSent }}</p>
      <vylo-auth-mfa-form (sendSmsCode)="sendCode()" (otpCompleted)="verify($event)" />
      <p>
        {{ texts().auth.updatePhone.numberLost }}
        <button type="button" class="text-link" (click)="contactSupport()">
          {{ texts().common.actions.contactSupport }}
        </button>
      </p>
    </vylo-page-frame>
  `,
})
export class UpdatePhoneLoginOtpPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  constructor() {
    this.sendCode();
  }

  protected contactSupport(): void {
    const url = this.texts().common.service.url.supportNewTicket;
    this.store.dispatch(ProfileActions.openSupportPage({ url }));
  }

  protected sendCode(): void {
    this.store.dispatch(UpdatePhoneActions.loginForMfaAccessOtpChallenge());
  }

  protected verify(otpCode: string): void {
    this.store.dispatch(UpdatePhoneActions.loginForMfaAccessOtpVerify({ otpCode }));
  }
}
