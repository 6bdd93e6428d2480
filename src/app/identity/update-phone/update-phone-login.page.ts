import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { ValidationErrorComponent } from '@vylo/ui/fields/validation-error.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { UpdatePhoneActions } from '../public/update-phone.actions';
import { selectLogin } from './update-phone.store';

@Component({
  selector: 'vylo-update-phone-login-page',
  imports: [
    ButtonComponent,
    InputComponent,
    NoticeComponent,
    PageFrameComponent,
    ReactiveFormsModule,
    ValidationErrorComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/auth/profile/data" [title]="texts().auth.updatePhone.title">
      <vylo-notice type="warning" [infoText]="texts().auth.updatePhone.pleaseEnterPassword" />
      <form class="stack" [formGroup]="form" (ngSubmit)="goOn()">
        <vylo-input
          type="password"
          formControlName="password"
          [clearInput]="false"
          [label]="texts().auth.common.password"
        />
        <vylo-validation-error mode="custom" [control]="form.controls.password">
          {{ login().error }}
        </vylo-validation-error>
      </form>
      <vylo-button
        [buttonText]="texts().common.actions.next"
        [disabled]="!typed()"
        [loading]="login().loading"
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class UpdatePhoneLoginPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly login = this.store.selectSignal(selectLogin);
  protected readonly form = new FormGroup({
    password: new FormControl('', { nonNullable: true, validators: Validators.required }),
  });
  protected readonly typed = toSignal(this.form.controls.password.valueChanges);

  protected goOn(): void {
    const { password } = this.form.getRawValue();
    if (password && !this.login().loading)
      this.store.dispatch(UpdatePhoneActions.loginForMfaAccess({ password }));
  }
}
