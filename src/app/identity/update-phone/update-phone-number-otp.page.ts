import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { AuthMfaFormComponent } from '../sms-code/auth-mfa-form.component';
import { UpdatePhoneActions } from '../public/update-phone.actions';
import { selectNewPhoneNumber } from './update-phone.store';

@Component({
  selector: 'vylo-update-phone-number-otp-page',
  imports: [AuthMfaFormComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      defaultHref="/auth/profile/data"
      [title]="texts().auth.updatePhone.title"
      [heading]="texts().auth.updatePhone.enterCode"
    >
      <vylo-auth-mfa-form
        allowUpdatePhone
        [phoneNumber]="phoneNumber()"
        (sendSmsCode)="sendCode()"
        (otpCompleted)="verify($event)"
        (updatePhone)="changeNumber($event)"
      />
    </vylo-page-frame>
  `,
})
export class UpdatePhoneNumberOtpPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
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
