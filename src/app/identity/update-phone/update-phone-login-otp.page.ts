import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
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
  `,
  host: { class: 'stack' },
})
export class UpdatePhoneLoginOtpPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  constructor() {
    this.sendCode();
  }

  protected sendCode(): void {
    this.store.dispatch(UpdatePhoneActions.loginForMfaAccessOtpChallenge());
  }

  protected verify(otpCode: string): void {
    this.store.dispatch(UpdatePhoneActions.loginForMfaAccessOtpVerify({ otpCode }));
  }
}
