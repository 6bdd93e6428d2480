import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageResultContentComponent } from '../page-result-content.component';

/** No card number was found in the photo. */
@Component({
  selector: 'vylo-scan-result-not-found',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().insuranceCard.scanning.notFound;
    <ion-content>
      <div class="flex-layout">
        <vylo-page-result-content
          icon="vylo-admin-fail"
          bigTitle
          [title]="words.title"
          [text]="words.description"
        />
      </div>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="texts().common.actions.retry" (buttonClick)="close({ retry: true })" />
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.cancel"
        (buttonClick)="close(undefined)"
      />
    </ion-footer>
  `,
})
export class ScanResultNotFoundComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();

  protected close(result: { retry: true } | undefined): void {
    void this.modals.dismiss('modal_scan_result_not_found', result);
  }
}
