import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import {
  AccountLinkingActions,
  selectCredentialName,
  selectEmail,
} from '@vylo/identity/public/account-linking.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** Tells by which way the user gets into the account that is there already. */
@Component({
  selector: 'vylo-account-linking',
  imports: [ButtonComponent, EmergencyLineComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame headless>
      <vylo-page-result-content
        icon="vylo-essential-profile"
        bigTitle
        [title]="texts().auth.accountLinking.title"
        [text]="body()"
      />
      <vylo-emergency-line ngProjectAs="vylo-button" />
      <vylo-button [buttonText]="texts().common.actions.login" (buttonClick)="logIn()" />
    </vylo-page-frame>
  `,
})
export class AccountLinkingPage {
  private readonly store = inject(Store);
  private readonly email = this.store.selectSignal(selectEmail);
  private readonly credentialName = this.store.selectSignal(selectCredentialName);

  protected readonly texts = injectTexts();
  protected readonly body = computed(() =>
    fillPlaceholders(this.texts().auth.accountLinking.body, {
      email: escapeHtml(this.email() ?? ''),
      credentialName: this.credentialName(),
    }),
  );

  protected logIn(): void {
    this.store.dispatch(AccountLinkingActions.loginWithMainAccountClicked());
  }
}
