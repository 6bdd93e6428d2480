import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ModalService } from '@vylo/core/modals/modal.service';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { Subject, timer } from 'rxjs';
import { map, switchMap, take } from 'rxjs/operators';
import { AuthMfaInputFieldComponent } from './auth-mfa-input-field.component';
import { AuthUpdatePhoneModalComponent, UPDATE_PHONE_MODAL_ID } from './auth-update-phone-modal.component';
import { HiddenPhonePipe } from './hidden-phone.pipe';

/** Seconds until another code may be sent; at 1 the wait is over. */
const RESEND_FROM = 10;

/** Asks for the code that was sent by SMS. */
@Component({
  selector: 'vylo-auth-mfa-form',
  imports: [AuthMfaInputFieldComponent, HiddenPhonePipe, PlaceholderPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './auth-mfa-form.component.html',
  styleUrl: './auth-mfa-form.component.scss',
  host: { class: 'stack' },
})
export class AuthMfaFormComponent {
  private readonly modals = inject(ModalService);
  private readonly restart = new Subject<void>();

  /** Where the code went. */
  readonly phoneNumber = input<string | null>();
  readonly allowUpdatePhone = input(false, { transform: booleanAttribute });

  readonly sendSmsCode = output();
  readonly otpCompleted = output<string>();
  /** Another number to send the code to. */
  readonly updatePhone = output<string>();

  protected readonly texts = injectTexts();
  protected readonly countdown = toSignal(
    this.restart.pipe(
      switchMap(() =>
        timer(0, 1000).pipe(
          take(RESEND_FROM),
          map((seconds) => RESEND_FROM - seconds),
        ),
      ),
    ),
    { initialValue: 1 },
  );

  protected sendAgain(): void {
    this.restart.next();
    this.sendSmsCode.emit();
  }

  protected async changeNumber(): Promise<void> {
    const modal = await this.modals.open({
      id: UPDATE_PHONE_MODAL_ID,
      component: AuthUpdatePhoneModalComponent,
      componentProps: { phoneNumber: this.phoneNumber() },
      cssClass: 'popup',
    });
    const { data } = await modal.onWillDismiss<{ newPhoneNumber?: string }>();
    if (data?.newPhoneNumber) this.updatePhone.emit(data.newPhoneNumber);
  }
}
