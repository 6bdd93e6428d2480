import { ChangeDetectionStrategy, Component, type OnInit, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { DefaultValueOnFocusDirective } from './default-value-on-focus.directive';

export const UPDATE_PHONE_MODAL_ID = 'modal_auth_update_phone';

/** Corrects the number that a code goes to. */
@Component({
  selector: 'vylo-auth-update-phone-modal',
  imports: [ButtonComponent, DefaultValueOnFocusDirective, InputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().auth.validate2FA.updatePhone.title }}</h2>
    <vylo-input
      type="tel"
      autocomplete="tel"
      vyloDefaultValueOnFocus="+41"
      [label]="texts().common.user.phoneNumber"
      [placeholder]="texts().common.form.placeholder.phoneNumber"
      [formControl]="control"
    />
    <vylo-button
      [buttonText]="texts().common.actions.change"
      [disabled]="control.pristine || status() !== 'VALID'"
      (buttonClick)="close({ newPhoneNumber: control.value })"
    />
    <vylo-button type="secondary" [buttonText]="texts().common.actions.cancel" (buttonClick)="close()" />
  `,
  host: { class: 'dialog stack' },
})
export class AuthUpdatePhoneModalComponent implements OnInit {
  private readonly modals = inject(ModalService);

  readonly phoneNumber = input<string | null>();

  protected readonly texts = injectTexts();
  protected readonly control = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, ...FormValidators.mobile],
  });
  protected readonly status = toSignal(this.control.statusChanges);

  ngOnInit(): void {
    this.control.reset(this.phoneNumber() ?? '');
  }

  protected close(data?: { newPhoneNumber: string }): void {
    void this.modals.dismissSilently(UPDATE_PHONE_MODAL_ID, data);
  }
}
