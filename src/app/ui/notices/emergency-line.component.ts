import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';

/** Wherever somebody is held up, they find the number all the same. */
@Component({
  selector: 'vylo-emergency-line',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<p [innerHTML]="texts().common.emergency[text()]"></p>`,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class EmergencyLineComponent {
  /** Where a search has found nothing: also somebody to talk to. */
  readonly text = input<'call' | 'nothingFound'>('call');

  protected readonly texts = injectTexts();
}
