import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  computed,
  inject,
  output,
  signal,
} from '@angular/core';
import { outputFromObservable, takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { formInvalidChanges } from '@vylo/core/forms/form-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { environment } from '@vylo/core/settings/environment';
import { fillPlaceholders, phoneLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsEmailVerified } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectMail } from '@vylo/profile/public/profile.selectors';
import { selectChangeEmail } from '@vylo/profile/public/profile.store';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { first } from 'rxjs/operators';

/** Takes another e-mail address. The backend has the last word on it. */
@Component({
  selector: 'vylo-change-email',
  imports: [
    ButtonComponent,
    HyperlinkPipe,
    IconComponent,
    InputComponent,
    IonContent,
    IonFooter,
    ReactiveFormsModule,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './change-email.component.html',
  styleUrl: './change-email.component.scss',
})
export class ChangeEmailComponent {
  private readonly destroyed = inject(DestroyRef);
  private readonly store = inject(Store);
  private readonly currentEmail = this.store.selectSignal(selectMail);
  private readonly showServerError = signal(false);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectChangeEmail);
  protected readonly serverError = computed(() => this.showServerError() && this.request().error);
  /** Links for a new password go to the address. One that was mistyped a moment ago can be corrected without. */
  protected readonly asksForPassword = this.store.selectSignal(selectIsEmailVerified)();
  protected readonly form = new FormGroup({
    email: new FormControl(this.currentEmail() ?? '', {
      nonNullable: true,
      validators: FormValidators.email,
    }),
    password: new FormControl('', {
      nonNullable: true,
      validators: this.asksForPassword ? Validators.required : null,
    }),
  });
  protected readonly noAccess = computed(() =>
    fillPlaceholders(this.texts().auth.changeEmail.noAccess, {
      phone: phoneLink(environment.hotlines.support),
    }),
  );
  protected readonly isInvalid = toSignal(formInvalidChanges(this.form), { initialValue: this.form.invalid });

  /** false: there was nothing to change. */
  readonly emailChanged = output<boolean>();
  readonly formInvalidChanged = outputFromObservable(formInvalidChanges(this.form));

  constructor() {
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.showServerError.set(false));
  }

  onConfirm(): void {
    const { email, password } = this.form.getRawValue();
    if (this.request().loading) return;
    if (this.form.pristine || email === this.currentEmail()) {
      this.emailChanged.emit(false);
      return;
    }
    if (this.form.invalid) {
      this.form.markAllAsTouched();
      return;
    }
    // First of all: until then the store holds how the last change ended.
    this.store.dispatch(ProfileActions.updateEmail({ email, ...(password && { password }) }));
    this.showServerError.set(true);
    this.store
      .select(selectChangeEmail)
      .pipe(
        first(({ loading }) => !loading),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe(({ success }) => {
        if (success) this.emailChanged.emit(true);
      });
  }
}
