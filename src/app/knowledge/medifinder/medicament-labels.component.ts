import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { type StatusLabel, StatusLabelComponent } from '@vylo/ui/buttons/status-label.component';
import type { MedicamentTag } from '../public/medicament';
import { getMedifinderStatusLabel } from './medication-utils';

/** Says whether a medicine is an original or a cheaper one. */
@Component({
  selector: 'vylo-medicament-labels',
  imports: [StatusLabelComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (label of labels(); track label.text) {
      <vylo-status-label [text]="label.text" [color]="label.color ?? ''" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--vylo-space-xs);
    }

    :host(:empty) {
      display: none;
    }
  `,
})
export class MedicamentLabelsComponent {
  private readonly texts = injectTexts();

  readonly tags = input<readonly MedicamentTag[]>();
  /** Comes last. */
  readonly priceDifference = input<StatusLabel>();

  protected readonly labels = computed(() => {
    const labels = (this.tags() ?? []).map((tag) => getMedifinderStatusLabel(tag, this.texts()));
    const priceDifference = this.priceDifference();
    return priceDifference ? [...labels, priceDifference] : labels;
  });
}
