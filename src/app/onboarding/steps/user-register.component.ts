import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { LoginMode } from '@vylo/identity/public/session.types';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { AccountFooterComponent } from './account-footer.component';
import { injectStartAccount } from './start-account';
import { StepIntroComponent } from './step-intro.component';

/** Offers an account to a guest who has just chosen an insurer. */
@Component({
  selector: 'vylo-user-register',
  imports: [AccountFooterComponent, StepIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-step-intro icon="vylo-plus-rocket" [text]="texts().vyloPlus.start.register" />
    <vylo-account-footer [buttonText]="texts().common.actions.createAccount" (account)="start($event)" />
  `,
})
export class UserRegisterComponent {
  private readonly store = inject(Store);
  private readonly startAccount = injectStartAccount();

  protected readonly texts = injectTexts();

  constructor() {
    inject(VyloPlusService).updateHeader({
      nextButton: undefined,
      cancelButton: { textFn: ({ common }) => common.buttons.skip, onClick: () => this.finish() },
    });
  }

  protected start(mode: LoginMode): void {
    this.startAccount(mode);
    this.finish();
  }

  private finish(): void {
    this.store.dispatch(InsurerSelectActions.registerFromInsurerSelectFlowFinished());
  }
}
