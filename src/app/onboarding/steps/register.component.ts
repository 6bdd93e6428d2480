import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import type { LoginMode } from '@vylo/identity/public/session.types';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { AccountFooterComponent } from './account-footer.component';
import { injectStartAccount } from './start-account';
import { StepIntroComponent } from './step-intro.component';

/** Offers an account. */
@Component({
  selector: 'vylo-register',
  imports: [AccountFooterComponent, StepIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-step-intro icon="vylo-plus-rocket" [text]="texts().vyloPlus.start.register" />
    <vylo-account-footer [buttonText]="texts().common.actions.createAccount" (account)="start($event)" />
  `,
})
export class RegisterComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly startAccount = injectStartAccount();

  protected readonly texts = injectTexts();

  protected start(mode: LoginMode): void {
    this.startAccount(mode);
    this.relay.finishAction({ dismiss: true });
  }
}
