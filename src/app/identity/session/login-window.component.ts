import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';

/** Tells whoever looks at the app during a login where it goes on. */
@Component({
  selector: 'vylo-login-window',
  imports: [ButtonComponent, EmergencyLineComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().auth.loginWindow.title }}</h2>
    <p>{{ texts().auth.loginWindow.lead }}</p>
    <vylo-emergency-line />
    <vylo-button
      data-back-button
      type="secondary"
      [buttonText]="texts().common.actions.cancel"
      (buttonClick)="giveUp()"
    />
  `,
  styles: `
    p {
      margin: var(--vylo-space-s) 0;
    }

    vylo-button {
      margin: var(--vylo-space-l) 0 0;
    }
  `,
  host: { class: 'dialog' },
})
export class LoginWindowComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();

  protected giveUp(): void {
    void this.modals.dismissSilently('modal_login_window');
  }
}
