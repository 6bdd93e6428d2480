import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { type Action, Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegacyGuestActions } from '@vylo/identity/public/legacy-guest.store';
import type { LoginMode } from '@vylo/identity/public/session.types';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { AccountFooterComponent } from './account-footer.component';
import { StepIntroComponent } from './step-intro.component';

/** Leads a guest of earlier versions to an account that keeps what is there, or to a new beginning. */
@Component({
  selector: 'vylo-guest-register',
  imports: [AccountFooterComponent, StepIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-step-intro icon="vylo-plus-rocket" [text]="texts().vyloPlus.start.legacyGuest" />
    <vylo-account-footer [buttonText]="texts().common.actions.createAccount" (account)="migrate($event)">
      @let text = texts().vyloPlus.summary.legacyGuestRegistration;
      <p>
        {{ text.deleteData }}
        <button class="link" type="button" (click)="reset()">{{ text.resetHere }}</button>
      </p>
    </vylo-account-footer>
  `,
})
export class GuestRegisterComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected migrate(mode: LoginMode): void {
    this.leave(LegacyGuestActions.migrateGuestUserClicked({ mode }));
  }

  /** Asks before anything is deleted. */
  protected reset(): void {
    this.leave(ProfileActions.resetAppClicked());
  }

  private leave(action: Action): void {
    this.store.dispatch(action);
    this.relay.finishAction({ dismiss: true });
  }
}
