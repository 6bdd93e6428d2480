import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

export const LOGIN_HELP_MODAL_ID = 'modal_login_help';

/** Whom to ask when the login does not work. */
@Component({
  selector: 'vylo-login-help',
  imports: [ButtonComponent, HyperlinkPipe, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <header>
      <h2>{{ texts().auth.loginHelp.title }}</h2>
      <vylo-button
        iconOnly
        type="transparent"
        icon="vylo-essential-close"
        [buttonText]="texts().common.actions.close"
        (buttonClick)="close()"
      />
    </header>
    <vylo-icon name="vylo-admin-headphones" size="5xl" />
    <div class="text" [innerHTML]="texts().auth.loginHelp.text | hyperlink"></div>
  `,
  styleUrl: './login-help.component.scss',
})
export class LoginHelpComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();

  protected close(): void {
    void this.modals.dismissSilently(LOGIN_HELP_MODAL_ID);
  }
}
