import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { environment } from '@vylo/core/settings/environment';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { phoneLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** Whom to ask when the login does not work. */
@Component({
  selector: 'vylo-login-help',
  imports: [EmergencyLineComponent, HyperlinkPipe, IconComponent, ModalHeaderComponent, PlaceholderPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().auth.loginHelp.title" (closeClick)="close()" />
    <vylo-emergency-line />
    <vylo-icon name="vylo-admin-headphones" size="5xl" />
    <div
      class="rich-text"
      [innerHTML]="texts().auth.loginHelp.text | placeholder: { phone } | hyperlink"
    ></div>
  `,
  styleUrl: './login-help.component.scss',
  host: { class: 'dialog' },
})
export class LoginHelpComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();
  protected readonly phone = phoneLink(environment.hotlines.support);

  protected close(): void {
    void this.modals.dismissSilently('modal_login_help');
  }
}
