import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { getInsurerName } from '../../public/insurer-lookup';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PageResultContentComponent } from '../page-result-content.component';

/** Asks which insurer is right: the one on the card or the one chosen before. */
@Component({
  selector: 'vylo-scan-result-mismatch',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent, PlaceholderPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().insuranceCard.scanning.mismatch;
    <vylo-page-frame headless>
      <vylo-page-result-content
        icon="vylo-feature-card"
        bigTitle
        [title]="words.title"
        [text]="
          (selectedName() ? words.description : words.descriptionWithoutSelection)
            | placeholder: { selectedName: selectedName(), scannedName: scannedName() }
        "
      />
      <vylo-button type="secondary" [buttonText]="scannedName()" (buttonClick)="choose(scannedInsurerId())" />
      <vylo-button
        type="secondary"
        [buttonText]="selectedName() ?? texts().common.actions.cancel"
        (buttonClick)="choose(selectedInsurerId())"
      />
    </vylo-page-frame>
  `,
})
export class ScanResultMismatchComponent {
  private readonly modals = inject(ModalService);

  /** As cards write them. */
  readonly selectedInsurerId = input<string>();
  readonly scannedInsurerId = input.required<string>();

  protected readonly texts = injectTexts();
  protected readonly selectedName = computed(() => getInsurerName(this.selectedInsurerId()));
  protected readonly scannedName = computed(() => getInsurerName(this.scannedInsurerId()));

  protected choose(chosenInsurerId: string | undefined): void {
    void this.modals.dismiss('modal_scan_result_mismatch', { chosenInsurerId });
  }
}
