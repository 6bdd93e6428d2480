import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

export const BROWSER_UPDATE_MODAL_ID = 'modal_webview_update';

/** Android draws the app with a part of its own that can be older than the app needs. */
@Component({
  selector: 'vylo-browser-update',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <header>
      <h2>{{ texts().common.modal.webViewOutdated.title }}</h2>
      <vylo-button
        iconOnly
        type="transparent"
        icon="vylo-essential-close"
        [buttonText]="texts().common.actions.close"
        (buttonClick)="answer({})"
      />
    </header>
    <p class="message">{{ texts().common.modal.webViewOutdated.lead }}</p>
    <vylo-button
      [buttonText]="texts().common.modal.webViewOutdated.confirmButton"
      (buttonClick)="answer({ confirm: true })"
    />
  `,
  styleUrl: './status-modal.scss',
})
export class BrowserUpdateComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();

  protected answer(data: { confirm?: boolean }): void {
    void this.modals.dismissSilently(BROWSER_UPDATE_MODAL_ID, data);
  }
}
