import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { AuthMfaFormComponent } from '../sms-code/auth-mfa-form.component';
import { UpdatePhoneActions } from '../public/update-phone.actions';

/** The code goes to the current number as the page opens. */
@Component({
  selector: 'vylo-update-phone-login-otp-page',
  imports: [AuthMfaFormComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p>{{ texts().auth.updatePhone.codeSent }}</p>
    <vylo-auth-mfa-form (sendSmsCode)="sendCode()" (otpCompleted)="verify($event)" />
    <p>
      {{ texts().auth.updatePhone.numberLost }}
      <button type="button" class="text-link" (click)="contactSupport()">
        {{ texts().common.actions.contactSupport }}
      </button>
    </p>
  `,
  host: { class: 'stack' },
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
