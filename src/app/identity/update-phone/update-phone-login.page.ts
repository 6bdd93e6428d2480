import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { ValidationErrorComponent } from '@vylo/ui/fields/validation-error.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { UpdatePhoneActions } from '../public/update-phone.actions';
import { selectLogin } from './update-phone.store';

@Component({
  selector: 'vylo-update-phone-login-page',
  imports: [ButtonComponent, InputComponent, NoticeComponent, ReactiveFormsModule, ValidationErrorComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-notice type="warning" [infoText]="texts().auth.updatePhone.pleaseEnterPassword" />
    <vylo-input
      type="password"
      [clearInput]="false"
      [label]="texts().auth.common.password"
      [formControl]="password"
    />
    <vylo-validation-error mode="custom" [control]="password">
      {{ login().error }}
    </vylo-validation-error>
    <vylo-button
      [buttonText]="texts().common.actions.next"
      [disabled]="!typed()"
      [loading]="login().loading"
      (buttonClick)="goOn()"
    />
  `,
  host: { class: 'stack' },
})
export class UpdatePhoneLoginPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly login = this.store.selectSignal(selectLogin);
  protected readonly password = new FormControl('', { nonNullable: true, validators: Validators.required });
  protected readonly typed = toSignal(this.password.valueChanges);

  protected goOn(): void {
    this.store.dispatch(UpdatePhoneActions.loginForMfaAccess({ password: this.password.value }));
  }
}
