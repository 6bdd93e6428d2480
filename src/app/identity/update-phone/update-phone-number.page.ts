import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectPhoneNumber } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { DefaultValueOnFocusDirective } from '../sms-code/default-value-on-focus.directive';
import { UpdatePhoneActions } from '../public/update-phone.actions';
import { selectEnroll, selectHasNoNumber } from './update-phone.store';

@Component({
  selector: 'vylo-update-phone-number-page',
  imports: [
    ButtonComponent,
    DefaultValueOnFocusDirective,
    InputComponent,
    NoticeComponent,
    PageFrameComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      defaultHref="/auth/profile/data"
      [title]="texts().auth.updatePhone.title"
      [heading]="texts().auth.updatePhone.newNumber"
    >
      <vylo-notice type="warning" [infoText]="texts().auth.updatePhone.updateInstructions" />
      <vylo-input
        type="tel"
        autocomplete="tel"
        vyloDefaultValueOnFocus="+41"
        [label]="texts().common.user.phoneNumber"
        [placeholder]="texts().common.form.placeholder.phoneNumber"
        [formControl]="phoneNumber"
      />
      <vylo-button
        [buttonText]="texts().common.actions.next"
        [disabled]="status() !== 'VALID'"
        [loading]="enroll().loading"
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class UpdatePhoneNumberPage {
  private readonly store = inject(Store);
  private readonly currentNumber = this.store.selectSignal(selectPhoneNumber);
  private readonly hasNoNumber = this.store.selectSignal(selectHasNoNumber);

  protected readonly texts = injectTexts();
  protected readonly enroll = this.store.selectSignal(selectEnroll);
  protected readonly phoneNumber = new FormControl('', {
    nonNullable: true,
    validators: [
      Validators.required,
      ...FormValidators.mobile,
      ({ value }: AbstractControl<string>) =>
        // The old one may come back once it is deleted.
        value && value === this.currentNumber() && !this.hasNoNumber()
          ? { phoneNumberChanged: { valid: false } }
          : null,
    ],
  });
  protected readonly status = toSignal(this.phoneNumber.statusChanges);

  protected goOn(): void {
    const newPhoneNumber = this.phoneNumber.value;
    this.store.dispatch(UpdatePhoneActions.updatePhoneDeleteExistingAuthenticator({ newPhoneNumber }));
  }
}
