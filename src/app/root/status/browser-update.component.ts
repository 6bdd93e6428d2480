import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';

export const BROWSER_UPDATE_MODAL_ID = 'modal_webview_update';

/** Android draws the app with a part of its own that can be older than the app needs. */
@Component({
  selector: 'vylo-browser-update',
  imports: [ButtonComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().common.modal.webViewOutdated.title" (closeClick)="answer({})" />
    <p>{{ texts().common.modal.webViewOutdated.lead }}</p>
    <vylo-button
      [buttonText]="texts().common.modal.webViewOutdated.confirmButton"
      (buttonClick)="answer({ confirm: true })"
    />
  `,
  host: { class: 'dialog stack' },
})
export class BrowserUpdateComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();

  protected answer(data: { confirm?: boolean }): void {
    void this.modals.dismissSilently(BROWSER_UPDATE_MODAL_ID, data);
  }
}
