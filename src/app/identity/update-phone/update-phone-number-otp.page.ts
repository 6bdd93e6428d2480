import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { AuthMfaFormComponent } from '../sms-code/auth-mfa-form.component';
import { UpdatePhoneActions } from '../public/update-phone.actions';
import { selectNewPhoneNumber } from './update-phone.store';

@Component({
  selector: 'vylo-update-phone-number-otp-page',
  imports: [AuthMfaFormComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-auth-mfa-form
      allowUpdatePhone
      [phoneNumber]="phoneNumber()"
      (sendSmsCode)="sendCode()"
      (otpCompleted)="verify($event)"
      (updatePhone)="changeNumber($event)"
    />
  `,
})
export class UpdatePhoneNumberOtpPage {
  private readonly store = inject(Store);

  protected readonly phoneNumber = this.store.selectSignal(selectNewPhoneNumber);

  protected sendCode(): void {
    this.store.dispatch(UpdatePhoneActions.updatePhoneOtpEnroll());
  }

  protected verify(otpCode: string): void {
    this.store.dispatch(UpdatePhoneActions.updatePhoneOtpVerify({ otpCode }));
  }

  protected changeNumber(newPhoneNumber: string): void {
    this.store.dispatch(UpdatePhoneActions.newPhoneNumberUpdated({ newPhoneNumber }));
  }
}
