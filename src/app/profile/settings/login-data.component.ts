/*
 * Shows the mail address and phone number of the login from the store, and passes the wish to
 * change the address or the password on as an action. No new value goes through this class, so a
 * changed address appears when the selector delivers it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { Store } from '@ngrx/store';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsSocialLogin } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '../public/profile.actions';
import { selectMail, selectPhoneNumber } from '../public/profile.selectors';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';

/** What the user logs in with. Who comes through another provider changes all of it there. */
@Component({
  selector: 'vylo-login-data',
  imports: [CardComponent, IconComponent, NoticeComponent, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './login-data.component.html',
  styleUrl: './login-data.component.scss',
})
export class LoginDataComponent {
  private readonly store = inject(Store);
  private readonly storedPhoneNumber = this.store.selectSignal(selectPhoneNumber);

  protected readonly texts = injectTexts();
  protected readonly email = this.store.selectSignal(selectMail);
  /**
   * An empty string becomes a dash just like a missing number, which is why this is || and not ??.
   */
  protected readonly phoneNumber = computed(() => formatPhoneNumber(this.storedPhoneNumber() || '-'));
  protected readonly isSocialLogin = this.store.selectSignal(selectIsSocialLogin);
  /**
   * Kept out of the store on purpose of display alone: it starts closed whenever the component is
   * built.
   */
  protected readonly isPhoneInfoOpen = signal(false);

  protected changeEmail(): void {
    this.store.dispatch(ProfileActions.openUpdateEmailModal());
  }

  protected changePassword(): void {
    this.store.dispatch(ProfileActions.requestChangePassword());
  }
}
