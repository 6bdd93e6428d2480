import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { selectChangePassword } from '../public/profile.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ValidationErrorComponent } from '@vylo/ui/fields/validation-error.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';

/** A new password is chosen on a page whose link comes by e-mail. */
@Component({
  selector: 'vylo-auth-change-password',
  imports: [ButtonComponent, SkeletonComponent, ValidationErrorComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().auth.changePassword.title }}</h2>
    @if (error(); as error) {
      <vylo-validation-error mode="custom" [control]="null">
        {{ error }}
      </vylo-validation-error>
    } @else {
      <div role="status">
        @if (request().success) {
          <p>{{ texts().auth.messages.sentEmailConfirmation }}</p>
        } @else {
          <vylo-skeleton layout="card" [repeat]="1" />
        }
      </div>
    }
    <vylo-button [buttonText]="texts().common.actions.close" (buttonClick)="close()" />
    <vylo-button
      type="secondary"
      [buttonText]="texts().auth.changePassword.resendEmail"
      [loading]="request().loading"
      (buttonClick)="sendAgain()"
    />
  `,
  host: { class: 'dialog stack' },
})
export class AuthChangePasswordComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectChangePassword);
  protected readonly error = computed(() => this.request().error);

  protected close(): void {
    this.store.dispatch(ProfileActions.closeModalChangePassword());
  }

  protected sendAgain(): void {
    this.store.dispatch(ProfileActions.changePasswordAuth0());
  }
}
