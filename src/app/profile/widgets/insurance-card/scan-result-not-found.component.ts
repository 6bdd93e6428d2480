import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PageResultContentComponent } from '../page-result-content.component';

/** No card number was found in the photo. */
@Component({
  selector: 'vylo-scan-result-not-found',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().insuranceCard.scanning.notFound;
    <vylo-page-frame headless>
      <vylo-page-result-content
        icon="vylo-admin-fail"
        bigTitle
        [title]="words.title"
        [text]="words.description"
      />
      <vylo-button [buttonText]="texts().common.actions.retry" (buttonClick)="close({ retry: true })" />
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.cancel"
        (buttonClick)="close(undefined)"
      />
    </vylo-page-frame>
  `,
})
export class ScanResultNotFoundComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();

  protected close(result: { retry: true } | undefined): void {
    void this.modals.dismiss('modal_scan_result_not_found', result);
  }
}
